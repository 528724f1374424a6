#include "game/ispy/wide/MultiScreenLevel.h"

#include <algorithm>
#include <utility>

#include "framework/app/xml/XmlFile.h"
#include "game/graphic/Numbers.h"
#include "game/graphic/XmlReaders.h"
#include "game/graphic/effectors/Modifiers.h"
#include "game/ispy/SceneHost.h"
#include "game/ispy/SceneReaders.h"
#include "game/ispy/SceneServices.h"
#include "game/ispy/closeups/SubLocationBase.h"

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
    // A gate may be in another close-up, which may come later in the file.
    for (bool found = true; std::exchange(found, false);)
        for (const Object* object : objects) found |= AddByGate(*object);
}

void MultiScreenLevel::AddToPages(const Layer& layer) {
    const Layer::Extent extent = layer.GetXExtent();
    for (int i = 0; i < GetPageCount(); ++i) {
        if (extent.right < i * pageWidth || extent.left > (i + 1) * pageWidth) continue;
        pages[i].layers.insert(&layer);
        if (layer.owner) pages[i].objects.insert(layer.owner);
    }
}

// A close-up has taken its layers out of the scene, so its objects count for the page that its gate is on.
bool MultiScreenLevel::AddByGate(const Object& object) {
    const auto* closeUp = dynamic_cast<const SubLocationBase*>(object.level);
    bool added = false;
    for (Page& page : pages)
        if (closeUp && (!closeUp->gate || page.objects.contains(closeUp->gate)))
            added |= page.objects.insert(&object).second;
    return added;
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
    if (scroll) view.ClipRect(0, 0, GetWholeWidth(), viewHeight);  // endlessly repeated pictures end there
    for (Layer* layer : scroll ? drawOrder : GetShownLayers())
        if (layer->visible) layer->Draw(view);
    if (!scroll || scrollX + viewWidth <= GetWholeWidth()) return;
    Lumo::Graphics firstPage(graphics);
    firstPage.Translate(GetWholeWidth() - scrollX, 0);
    firstPage.ClipRect(0, 0, viewWidth, viewHeight);
    Level::Draw(firstPage);
}

bool MultiScreenLevel::PageComplete(int page) const {
    const auto isWanted = [](const Object* object) { return object->isTaskObject && !object->found; };
    const auto isLeft = [&](const Task& task) {
        return pages[page].objects.contains(task.object) && !flags.Has("[" + task.name + "_completed]");
    };
    return std::ranges::none_of(pages[page].objects, isWanted) && std::ranges::none_of(tasks, isLeft);
}

bool MultiScreenLevel::ScrollToNextPage(float delay) {
    int steps = 1;
    while (steps < GetPageCount() && PageComplete((currentPage + steps) % GetPageCount())) ++steps;
    if (scroll || steps == GetPageCount() || host->level != this) return false;
    scroll = {steps, -delay};
    Level::Update(0.01f);
    SceneServices::Current()->PinCursor(true);
    return true;
}

MultiScreenLevel::ScrollState MultiScreenLevel::UpdateScroll(float seconds) {
    if (!scroll) return ScrollState::None;
    scroll->time += seconds;
    constexpr float longest = 60;  // the mouse does nothing meanwhile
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
