#pragma once
#include <optional>
#include <set>

#include "game/ispy/wide/ScrollingLevel.h"

namespace ispy {

// A scene of several pages side by side. It shows one at a time, and turns to the next that has something left to find;
// after the last comes the first. Its timers and its objects' countdowns do not run.
class MultiScreenLevel : public ScrollingLevel {
public:
    ~MultiScreenLevel() override { EndScroll(); }

    void Update(float seconds) override;
    void Draw(Lumo::Graphics& graphics) override;
    Layer* LayerAt(int x, int y) const override { return scroll ? nullptr : ScrollingLevel::LayerAt(x, y); }
    Layer* LayerInRect(const Rect& rect) const override { return scroll ? nullptr : ScrollingLevel::LayerInRect(rect); }

    int GetPageCount() const { return int(pages.size()); }
    int GetCurrentPage() const { return currentPage; }
    bool PageHasObject(const Object* object) const { return !scroll && pages[currentPage].objects.contains(object); }
    bool PageComplete(int page) const;

    // Turning the page. The mouse does nothing meanwhile.
    enum class ScrollState { None, Running, Ended };
    bool ScrollToNextPage(float delay);  // false when all others are complete, or under a close-up
    ScrollState UpdateScroll(float seconds);
    void FinishScroll();  // at once
    bool IsScrolling() const { return scroll.has_value(); }

    // For the board.
    float wrongTimeout = 0;
    int wrongCount = 0;

private:
    struct Page {
        std::set<const Layer*> layers;
        std::set<const Object*> objects;
    };
    struct Scroll {
        int steps;   // pages forward
        float time;  // below 0 during its delay
    };

    void LoadLayout(XmlFile& file, XmlFile& meta) override;
    void AddToPages(const Layer& layer);
    bool AddByGate(const Object& object);
    std::vector<Layer*> GetShownLayers() const override;
    int GetWholeWidth() const { return pageWidth * GetPageCount(); }
    void EndScroll();

    std::vector<Page> pages{1};
    int currentPage = 0;
    int pageWidth = viewWidth;
    float pageTime = 1;
    std::optional<Scroll> scroll;
};

}
