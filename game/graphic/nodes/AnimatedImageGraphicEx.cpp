#include "game/graphic/nodes/AnimatedImageGraphicEx.h"

#include <algorithm>

#include "framework/app/xml/XmlFile.h"
#include "game/graphic/XmlReaders.h"
#include "game/graphic/pictures/AppImage.h"
#include "game/graphic/pictures/Colorized.h"
#include "game/graphic/pictures/RenderTarget.h"

namespace graphic {

namespace {

// The sheet is in the folder of the sequence file. If that path has no folder, the name before ".xml" is the folder.
std::string GetSheetPath(const std::string& sequencePath, const std::string& sheet) {
    std::string folder = sequencePath.substr(0, sequencePath.rfind(".xml"));
    return folder.substr(0, folder.rfind('/')) + "/" + sheet;
}

}

void AnimatedImageGraphicEx::LoadSequence(const std::string& path) {
    XmlFile file(path);
    XmlNode sequence = file.GetChild("sequence");
    XmlNode sheet = sequence.GetChild("img");
    sheetRegistration = ReadXmlIntPair(sheet, "regx", "regy");
    AddFrame(LoadAppImageDefault(GetSheetPath(path, sheet.GetString("name"))));

    for (XmlNode frame = sequence.GetChild("framelist").GetChild("frame"); frame.IsValid(); frame.Next())
        frameRects.push_back({ReadXmlRect(frame, "x", "y", "w", "h"), ReadXmlIntPair(frame, "regx", "regy")});
    MeasureBounds();
}

void AnimatedImageGraphicEx::MeasureBounds() {
    for (const FrameRect& frame : frameRects) {
        Rect placed(sheetRegistration.x - frame.registration.x, sheetRegistration.y - frame.registration.y,
                    frame.sheetRect.width, frame.sheetRect.height);
        bounds = &frame == &frameRects.front() ? placed : bounds.Union(placed);
    }
    boundsCenter = {bounds.x + bounds.width / 2, bounds.y + bounds.height / 2};
}

void AnimatedImageGraphicEx::ReverseFrames() {
    std::reverse(frameRects.begin(), frameRects.end());
    seenFrames.clear();
}

Lumo::Image* AnimatedImageGraphicEx::GetImage() const {
    if (frames.empty() || frameRects.empty()) return nullptr;
    if (std::max(bounds.width, bounds.height) > RenderTarget::cLargest) return nullptr;
    seenFrames.resize(frameRects.size());
    Lumo::Ref<Lumo::Image>& seen = seenFrames[currentFrame];
    if (!seen) {
        const auto& [sheetRect, registration] = frameRects[currentFrame];
        const RenderTarget target = RenderTarget::Create(bounds.width, bounds.height);
        target.context->DrawImage(GetCurrentImage(), -bounds.x - registration.x, -bounds.y - registration.y, sheetRect);
        seen = target.image;
    }
    return seen.Get();
}

void AnimatedImageGraphicEx::Draw(Lumo::Graphics& graphics) {
    if (frames.empty() || frameRects.empty()) return;
    Colorized colorized(graphics, color);
    const FrameRect& frame = frameRects[currentFrame];
    FloatPoint registration{float(frame.registration.x + boundsCenter.x), float(frame.registration.y + boundsCenter.y)};
    if (IsTransformed()) {
        Transform2D transform = GetTransformAt(float(frame.sheetRect.width) * 0.5f - registration.x,
                                               float(frame.sheetRect.height) * 0.5f - registration.y);
        graphics.DrawImageTransformF(GetCurrentImage(), transform, frame.sheetRect, -0.5f, -0.5f);
    } else {
        FloatPoint place = GetPosition();
        graphics.DrawImageF(GetCurrentImage(), place.x - registration.x, place.y - registration.y, frame.sheetRect);
    }
}

}
