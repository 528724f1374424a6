#include "framework/ui/fonts/FontData.h"

#include "framework/app/LumoAppBase.h"
#include "framework/app/basics/Helpers.h"
#include "framework/app/basics/TextUtils.h"
#include "framework/app/diagnosis/TellProblem.h"
#include "framework/display/images/MemoryImage.h"
#include "framework/ui/fonts/TextLock.h"

namespace Lumo {

struct FontData::Command {
    const wchar_t* name;
    size_t arguments;
    Result (FontData::*run)(const Arguments&);
};

const FontData::Command FontData::cCommands[] = {
    {L"DEFINE", 2, &FontData::Define},
    {L"CREATEHORZSPANRECTLIST", 3, &FontData::CreateHorzSpanRectList},
    {L"SETDEFAULTPOINTSIZE", 1, &FontData::SetDefaultPointSize},
    {L"SETCHARMAP", 2, &FontData::SetCharMap},
    {L"CREATELAYER", 1, &FontData::CreateLayer},
    {L"CREATELAYERFROM", 2, &FontData::CreateLayerFrom},
    {L"LAYERREQUIRETAGS", 2, &FontData::LayerAddTags<&FontLayer::requiredTags>},
    {L"LAYEREXCLUDETAGS", 2, &FontData::LayerAddTags<&FontLayer::excludedTags>},
    {L"LAYERPOINTRANGE", 3, &FontData::LayerPointRange},
    {L"LAYERSETPOINTSIZE", 2, &FontData::LayerSetInt<&FontLayer::pointSize>},
    {L"LAYERSETHEIGHT", 2, &FontData::LayerSetInt<&FontLayer::height>},
    {L"LAYERSETIMAGE", 2, &FontData::LayerSetImage},
    {L"LAYERSETDRAWMODE", 2, &FontData::LayerSetDrawMode},
    {L"LAYERSETCOLORMULT", 2, &FontData::LayerSetColor<&FontLayer::colorMult>},
    {L"LAYERSETCOLORADD", 2, &FontData::LayerSetColor<&FontLayer::colorAdd>},
    {L"LAYERSETASCENT", 2, &FontData::LayerSetInt<&FontLayer::ascent>},
    {L"LAYERSETASCENTPADDING", 2, &FontData::LayerSetInt<&FontLayer::ascentPadding>},
    {L"LAYERSETLINESPACINGOFFSET", 2, &FontData::LayerSetInt<&FontLayer::lineSpacingOffset>},
    {L"LAYERSETOFFSET", 2, &FontData::LayerSetOffset},
    {L"LAYERSETCHARWIDTHS", 3, &FontData::LayerSetCharInts<&CharData::advance>},
    {L"LAYERSETSPACING", 2, &FontData::LayerSetInt<&FontLayer::spacing>},
    {L"LAYERSETIMAGEMAP", 3, &FontData::LayerSetImageMap},
    {L"LAYERSETCHAROFFSETS", 3, &FontData::LayerSetCharOffsets},
    {L"LAYERSETKERNINGPAIRS", 3, &FontData::LayerSetKerningPairs},
    {L"LAYERSETBASEORDER", 2, &FontData::LayerSetInt<&FontLayer::baseOrder>},
    {L"LAYERSETCHARORDERS", 3, &FontData::LayerSetCharInts<&CharData::order>},
};

namespace {

// Numbers larger than any font needs would overflow the sums when drawing.
int Limited(int number) { return std::clamp(number, -100000, 100000); }

bool IsCharacter(const std::wstring& text) { return text.size() == 1 && CharDataTable::Holds(text[0]); }

std::unique_ptr<DataElement> RectElement(const Rect& rect) {
    auto list = std::make_unique<ListDataElement>();
    for (int number : {rect.x, rect.y, rect.width, rect.height})
        list->elements.push_back(std::make_unique<SingleDataElement>(std::to_wstring(number)));
    return list;
}

}

bool FontData::Load(LumoAppBase* app, const std::string& file) {
    if (loaded) return false;
    application = app;
    commandText.clear();
    errorPrefix = "Font Descriptor Error in " + file + "\r\n";
    path = file;
    loaded = LoadFile(file);
    if (!loaded) TellProblem(file, "the font cannot be loaded");
    return true;
}

bool FontData::ReportError(const std::string& message) {
    if (!application) return false;
    std::string text = errorPrefix + message;
    if (!commandText.empty()) text += StrFormat(" on Line %d:\r\n\r\n", lineNumber) + WideToUtf8(commandText);
    application->Popup(text);
    return false;
}

bool FontData::HandleCommand(const ListDataElement& command) {
    const std::wstring word = Upper(static_cast<const SingleDataElement&>(*command.elements[0]).text);
    for (const Command& known : cCommands) {
        if (word != known.name) continue;
        if (command.elements.size() - 1 != known.arguments) return ReportError("Invalid Number of Parameters");
        switch ((this->*known.run)(command.elements)) {
        case Result::Done: return true;
        case Result::Reported: return false;
        case Result::WrongType: return ReportError("Invalid Paramater Type");
        case Result::WrongSize: return ReportError("List Size Mismatch");
        }
    }
    return ReportError("Unknown Command");
}

FontLayer* FontData::FindLayer(const DataElement& element) {
    std::wstring name;
    if (!ElementToName(element, name)) return nullptr;
    auto found = layerNames.find(name);
    if (found != layerNames.end()) return found->second;
    ReportError("Undefined Layer");
    return nullptr;
}

bool FontData::ElementToName(const DataElement& element, std::wstring& name) {
    if (element.isList) return false;
    name = Upper(static_cast<const SingleDataElement&>(element).text);
    return true;
}

bool FontData::ElementToInt(const DataElement& element, int& value) {
    if (element.isList || !StringToInt(static_cast<const SingleDataElement&>(element).text, value)) return false;
    value = Limited(value);
    return true;
}

bool FontData::ElementToColor(const DataElement& element, Color& color) {
    if (!element.isList) {
        int packed;
        if (!StringToInt(static_cast<const SingleDataElement&>(element).text, packed)) return false;
        color = Color(uint32_t(packed));
        return true;
    }
    std::vector<double> parts;
    if (!ElementToDoubleList(element, parts) || parts.size() != 4) return false;
    auto channel = [&](int part) { return int(std::clamp(parts[part] * 255, -65535.0, 65535.0)); };
    color = Color(channel(0), channel(1), channel(2), channel(3));
    return true;
}

bool FontData::ElementToRect(const DataElement& element, Rect& rect) {
    std::vector<int> numbers;
    if (!ElementToIntList(element, numbers) || numbers.size() != 4) return false;
    rect = Rect(numbers[0], numbers[1], numbers[2], numbers[3]);
    return true;
}

bool FontData::ElementToPoint(const DataElement& element, Point& point) {
    std::vector<int> numbers;
    if (!ElementToIntList(element, numbers) || numbers.size() != 2) return false;
    point = {Limited(numbers[0]), Limited(numbers[1])};
    return true;
}

FontData::Result FontData::Define(const Arguments& arguments) {
    std::wstring name;
    if (!ElementToName(*arguments[1], name) || IsImmediate(name)) return Result::WrongType;
    defines.erase(name);
    const DataElement& value = *arguments[2];
    std::unique_ptr<DataElement> kept;
    if (value.isList) {
        auto list = std::make_unique<ListDataElement>();
        if (!CopyListResolved(static_cast<const ListDataElement&>(value), *list)) return Result::Reported;
        kept = std::move(list);
    } else {
        const DataElement* known = FindDefine(static_cast<const SingleDataElement&>(value).text);
        kept = known ? CopyDefined(*known) : value.Duplicate();
        if (!kept) return Result::Reported;
    }
    defines[name] = std::move(kept);
    return Result::Done;
}

FontData::Result FontData::CreateHorzSpanRectList(const Arguments& arguments) {
    std::wstring name;
    Rect rect;
    std::vector<int> widths;
    if (!ElementToName(*arguments[1], name) || !ElementToRect(*arguments[2], rect) ||
        !ElementToIntList(*arguments[3], widths))
        return Result::WrongType;
    auto rects = std::make_unique<ListDataElement>();
    unsigned x = unsigned(rect.x);  // numbers of a broken file may wrap around
    for (int width : widths) {
        rects->elements.push_back(RectElement({int(x), rect.y, width, rect.height}));
        x += unsigned(width);
    }
    defines[name] = std::move(rects);
    return Result::Done;
}

FontData::Result FontData::SetDefaultPointSize(const Arguments& arguments) {
    return ElementToInt(*arguments[1], defaultPointSize) ? Result::Done : Result::WrongType;
}

// Characters are always looked up by their own code; older descriptors still carry the command.
FontData::Result FontData::SetCharMap(const Arguments& arguments) {
    Texts from, to;
    if (!ElementToStringList(*arguments[1], from) || !ElementToStringList(*arguments[2], to)) return Result::WrongType;
    if (from.size() != to.size()) return Result::WrongSize;
    bool good = std::all_of(from.begin(), from.end(), IsCharacter) && std::all_of(to.begin(), to.end(), IsCharacter);
    return good ? Result::Done : Result::WrongType;
}

FontData::Result FontData::CreateLayer(const Arguments& arguments) { return AddLayer(*arguments[1], FontLayer()); }

FontData::Result FontData::CreateLayerFrom(const Arguments& arguments) {
    const FontLayer* source = FindLayer(*arguments[2]);
    return source ? AddLayer(*arguments[1], *source) : Result::WrongType;
}

// A layer whose name is already taken is kept, and drawn, without a name.
FontData::Result FontData::AddLayer(const DataElement& element, const FontLayer& layer) {
    std::wstring name;
    if (!ElementToName(element, name)) return Result::WrongType;
    layers.push_back(layer);
    if (!layerNames.try_emplace(name, &layers.back()).second) ReportError("Layer Already Exists");
    return Result::Done;
}

template <std::vector<std::string> FontLayer::*tags>
FontData::Result FontData::LayerAddTags(const Arguments& arguments) {
    FontLayer* layer = FindLayer(*arguments[1]);
    Texts texts;
    if (!layer || !ElementToStringList(*arguments[2], texts)) return Result::WrongType;
    for (const std::wstring& text : texts) (layer->*tags).push_back(Upper(WideToUtf8(text)));
    return Result::Done;
}

template <int FontLayer::*field> FontData::Result FontData::LayerSetInt(const Arguments& arguments) {
    FontLayer* layer = FindLayer(*arguments[1]);
    return layer && ElementToInt(*arguments[2], layer->*field) ? Result::Done : Result::WrongType;
}

template <Color FontLayer::*field> FontData::Result FontData::LayerSetColor(const Arguments& arguments) {
    FontLayer* layer = FindLayer(*arguments[1]);
    return layer && ElementToColor(*arguments[2], layer->*field) ? Result::Done : Result::WrongType;
}

FontData::Result FontData::LayerPointRange(const Arguments& arguments) {
    FontLayer* layer = FindLayer(*arguments[1]);
    bool good =
        layer && ElementToInt(*arguments[2], layer->minPointSize) && ElementToInt(*arguments[3], layer->maxPointSize);
    return good ? Result::Done : Result::WrongType;
}

FontData::Result FontData::LayerSetImage(const Arguments& arguments) {
    FontLayer* layer = FindLayer(*arguments[1]);
    std::wstring file;
    if (!layer || !ElementToString(*arguments[2], file)) return Result::WrongType;
    bool isNew = false;
    SharedImageRef image;
    if (application) image = application->GetSharedImage(ResolvePath(WideToUtf8(file), GetFileDir(path)), "", &isNew);
    if (!image.GetImage()) {
        ReportError("Failed to Load Image");
        return Result::Reported;
    }
    if (auto* pixels = dynamic_cast<MemoryImage*>(image.GetImage()); pixels && isNew) {
        std::lock_guard guard(TextLock());
        pixels->Palletize();
    }
    layer->image = image;
    return Result::Done;
}

FontData::Result FontData::LayerSetDrawMode(const Arguments& arguments) {
    FontLayer* layer = FindLayer(*arguments[1]);
    int mode;
    if (!layer || !ElementToInt(*arguments[2], mode) || (mode != DrawNormal && mode != DrawAdditive))
        return Result::WrongType;
    layer->drawMode = mode;
    return Result::Done;
}

FontData::Result FontData::LayerSetOffset(const Arguments& arguments) {
    FontLayer* layer = FindLayer(*arguments[1]);
    return layer && ElementToPoint(*arguments[2], layer->offset) ? Result::Done : Result::WrongType;
}

FontData::Result FontData::LayerSetImageMap(const Arguments& arguments) {
    FontLayer* layer = FindLayer(*arguments[1]);
    Texts characters;
    ListDataElement rects;
    if (!layer || !ElementToStringList(*arguments[2], characters) || !ElementToList(*arguments[3], rects))
        return Result::WrongType;
    if (characters.size() != rects.elements.size()) return Result::WrongSize;
    const Image* image = layer->image.GetImage();
    if (!image) {
        ReportError("Layer image not set");
        return Result::Reported;
    }
    Result result = Result::Done;
    for (size_t i = 0; i < characters.size(); ++i) {
        Rect rect;
        if (!IsCharacter(characters[i]) || !ElementToRect(*rects.elements[i], rect)) {
            result = Result::WrongType;
            continue;
        }
        if (rect.x < 0 || rect.y < 0 || rect.width < 0 || rect.height < 0 || rect.x > image->GetWidth() - rect.width ||
            rect.y > image->GetHeight() - rect.height) {
            ReportError("Image rectangle out of bounds");
            return Result::Reported;
        }
        layer->characters.Write(characters[i][0]).image = rect;
    }
    layer->defaultHeight = 0;
    for (const CharData& character : layer->characters.Records())
        layer->defaultHeight = std::max(layer->defaultHeight, character.image.height + character.offset.y);
    return result;
}

template <int CharData::*field> FontData::Result FontData::LayerSetCharInts(const Arguments& arguments) {
    FontLayer* layer = FindLayer(*arguments[1]);
    Texts characters;
    std::vector<int> values;
    if (!layer || !ElementToStringList(*arguments[2], characters) || !ElementToIntList(*arguments[3], values))
        return Result::WrongType;
    if (characters.size() != values.size()) return Result::WrongSize;
    Result result = Result::Done;
    for (size_t i = 0; i < characters.size(); ++i) {
        if (IsCharacter(characters[i])) layer->characters.Write(characters[i][0]).*field = Limited(values[i]);
        else result = Result::WrongType;
    }
    return result;
}

FontData::Result FontData::LayerSetCharOffsets(const Arguments& arguments) {
    FontLayer* layer = FindLayer(*arguments[1]);
    Texts characters;
    ListDataElement offsets;
    if (!layer || !ElementToStringList(*arguments[2], characters) || !ElementToList(*arguments[3], offsets))
        return Result::WrongType;
    if (characters.size() != offsets.elements.size()) return Result::WrongSize;
    Result result = Result::Done;
    for (size_t i = 0; i < characters.size(); ++i) {
        Point offset;
        if (IsCharacter(characters[i]) && ElementToPoint(*offsets.elements[i], offset))
            layer->characters.Write(characters[i][0]).offset = offset;
        else result = Result::WrongType;
    }
    return result;
}

FontData::Result FontData::LayerSetKerningPairs(const Arguments& arguments) {
    FontLayer* layer = FindLayer(*arguments[1]);
    Texts pairs;
    std::vector<int> values;
    if (!layer || !ElementToStringList(*arguments[2], pairs) || !ElementToIntList(*arguments[3], values))
        return Result::WrongType;
    if (pairs.size() != values.size()) return Result::WrongSize;
    Result result = Result::Done;
    for (size_t i = 0; i < pairs.size(); ++i) {
        if (pairs[i].size() == 2) layer->kerning[{pairs[i][0], pairs[i][1]}] = Limited(values[i]);
        else result = Result::WrongType;
    }
    return result;
}

}
