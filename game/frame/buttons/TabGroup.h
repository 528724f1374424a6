#pragma once
#include <vector>

namespace Lumo {
class WidgetContainer;
}
class TabButton;

// The tabs of panels that share one place. Each belongs to its panel.
class TabGroup {
public:
    explicit TabGroup(Lumo::WidgetContainer& container) : container(container) {}

    void Add(TabButton* tab);  // null, from a panel without a tab, is passed over
    void AddAll();             // to the container
    void Select(TabButton& chosen);

private:
    Lumo::WidgetContainer& container;
    std::vector<TabButton*> tabs;
};
