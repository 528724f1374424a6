#include "game/frame/buttons/TabGroup.h"

#include "game/frame/buttons/TabButton.h"

void TabGroup::Add(TabButton* tab) {
    if (!tab) return;
    tab->group = this;
    tabs.push_back(tab);
}

void TabGroup::AddAll() {
    for (TabButton* tab : tabs) container.AddWidget(tab);
    for (TabButton* tab : tabs)
        if (tab->IsSelected()) container.BringToFront(tab);
}

void TabGroup::Select(TabButton& chosen) {
    for (TabButton* tab : tabs)
        if (tab != &chosen) tab->SetSelected(false);
    chosen.SetSelected(true);
}
