#pragma once
#include <list>
#include <map>
#include <string>
#include <vector>

#include "framework/app/basics/RefCounted.h"
#include "framework/ui/fonts/DescParser.h"
#include "framework/ui/fonts/FontLayer.h"

namespace Lumo {

class LumoAppBase;

// A font's descriptor file, read once and shared by all copies of the font.
class FontData : public RefCounted, public DescParser {
public:
    bool Load(LumoAppBase* application, const std::string& path);  // false when it was loaded before
    bool ReportError(const std::string& message) override;
    bool HandleCommand(const ListDataElement& command) override;

    bool loaded = false;
    int defaultPointSize = 0;
    std::list<FontLayer> layers;

private:
    enum class Result { Done, Reported, WrongType, WrongSize };
    using Arguments = std::vector<std::unique_ptr<DataElement>>;  // the command word first
    using Texts = std::vector<std::wstring>;
    struct Command;
    static const Command cCommands[];

    // Arguments.
    FontLayer* FindLayer(const DataElement& element);
    static bool ElementToName(const DataElement& element, std::wstring& name);
    static bool ElementToInt(const DataElement& element, int& value);
    bool ElementToColor(const DataElement& element, Color& color);
    bool ElementToRect(const DataElement& element, Rect& rect);
    bool ElementToPoint(const DataElement& element, Point& point);

    // Commands.
    Result Define(const Arguments& arguments);
    Result CreateHorzSpanRectList(const Arguments& arguments);
    Result SetDefaultPointSize(const Arguments& arguments);
    Result SetCharMap(const Arguments& arguments);
    Result CreateLayer(const Arguments& arguments);
    Result CreateLayerFrom(const Arguments& arguments);
    Result AddLayer(const DataElement& name, const FontLayer& layer);
    Result LayerPointRange(const Arguments& arguments);
    Result LayerSetImage(const Arguments& arguments);
    Result LayerSetDrawMode(const Arguments& arguments);
    Result LayerSetOffset(const Arguments& arguments);
    Result LayerSetImageMap(const Arguments& arguments);
    Result LayerSetCharOffsets(const Arguments& arguments);
    Result LayerSetKerningPairs(const Arguments& arguments);
    template <std::vector<std::string> FontLayer::*tags> Result LayerAddTags(const Arguments& arguments);
    template <int FontLayer::*field> Result LayerSetInt(const Arguments& arguments);
    template <Color FontLayer::*field> Result LayerSetColor(const Arguments& arguments);
    template <int CharData::*field> Result LayerSetCharInts(const Arguments& arguments);

    LumoAppBase* application = nullptr;
    std::map<std::wstring, FontLayer*> layerNames;
    std::string path;
    std::string errorPrefix;
};

}
