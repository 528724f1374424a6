#include "game/ispy/wide/MultiScreenLevel.h"

#include <algorithm>

#include "framework/app/xml/XmlFile.h"
#include "game/graphic/Numbers.h"
#include "game/graphic/XmlReaders.h"
#include "game/graphic/effectors/Modifiers.h"
#include "game/ispy/SceneReaders.h"
#include "game/ispy/SceneServices.h"

namespace ispy {

void MultiScreenLevel::LoadLayout(XmlFile& file, XmlFile&) {
    constexpr int mostPages = 100;
    const XmlNode node = file.GetChild("Pages");
    if (node.GetInt("width") > 0) pageWidth = ReadCoordinate(node, "width");
    pageTime = ReadWaitingTime(node, "scroll_time", 1);
    wrongTimeout = node.GetFloat("wrong_timeout");
    wrongCount = node.GetInt("wrong_count");
    pages.resize(std::clamp(node.GetInt("count"), 1, mostPages));
    for (const Layer* layer : drawOrder) AddToPages(*layer);
}

void MultiScreenLevel::AddToPages(const Layer& layer) {
    const Layer::Extent extent = layer.GetXExtent();
    for (int i = 0; i < GetPageCount(); ++i) {
        if (extent.right < i * pageWidth || extent.left > (i + 1) * pageWidth) continue;
        pages[i].layers.insert(&layer);
        if (layer.owner) pages[i].objects.insert(layer.owner);
    }
}

std::vector<Layer*> MultiScreenLevel::GetShownLayers() const {
    std::vector<Layer*> shown = drawOrder;
    std::erase_if(shown, [this](const Layer* layer) { return !pages[currentPage].layers.contains(layer); });
    return shown;
}

void MultiScreenLevel::Update(float seconds) {
    if (scroll) return;
    DropIdleLayers();
    UpdateLayers(GetShownLayers(), seconds);
    ReactToFlags();
}

void MultiScreenLevel::Draw(Lumo::Graphics& graphics) {
    Lumo::Graphics view(graphics);
    view.Translate(-scrollX, 0);
    for (Layer* layer : scroll ? drawOrder : GetShownLayers())
        if (layer->visible) layer->Draw(view);
    if (!scroll || scrollX + viewWidth <= GetWholeWidth()) return;
    view.Translate(GetWholeWidth(), 0);
    Level::Draw(view);
}

bool MultiScreenLevel::PageComplete(int page) const {
    return std::ranges::all_of(pages[page].objects,
                               [](const Object* object) { return !object->isTaskObject || object->found; });
}

bool MultiScreenLevel::ScrollToNextPage(float delay) {
    int steps = 1;
    while (steps < GetPageCount() && PageComplete((currentPage + steps) % GetPageCount())) ++steps;
    if (scroll || steps == GetPageCount()) return false;
    scroll = {steps, -delay};
    Level::Update(0.01f);
    SceneServices::Current()->PinCursor(true);
    return true;
}

MultiScreenLevel::ScrollState MultiScreenLevel::UpdateScroll(float seconds) {
    if (!scroll) return ScrollState::None;
    scroll->time += seconds;
    constexpr float longest = 60;  // the mouse is held meanwhile
    const float duration = std::min(pageTime * float(scroll->steps), longest);
    const float progress = scroll->time > 0 ? CosEaseInOut(FloatRange{0, duration}.Progress(scroll->time)) : 0;
    scrollX = (currentPage * pageWidth + int(progress * float(scroll->steps * pageWidth))) % GetWholeWidth();
    if (scroll->time <= duration) return ScrollState::Running;
    FinishScroll();
    return ScrollState::Ended;
}

void MultiScreenLevel::FinishScroll() {
    if (!scroll) return;
    currentPage = (currentPage + scroll->steps) % GetPageCount();
    scrollX = currentPage * pageWidth;
    EndScroll();
}

void MultiScreenLevel::EndScroll() {
    if (auto* services = SceneServices::Current(); scroll && services) services->PinCursor(false);
    scroll.reset();
}

}
