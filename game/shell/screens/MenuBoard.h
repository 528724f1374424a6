#pragma once
#include <string>

#include "framework/ui/controls/ListListener.h"
#include "framework/ui/controls/ListWidget.h"
#include "framework/ui/controls/ScrollbarWidget.h"

class BaseApp;

// The developer's way into the game: a list of all levels by name; a click starts one.
class MenuBoard : public Lumo::Widget, public Lumo::ListListener {
public:
    MenuBoard(BaseApp& app, const std::string& path);

    void OnAttached(Lumo::WidgetManager* manager) override;
    void OnDetached(Lumo::WidgetManager* manager) override;
    void Update() override;
    void Draw(Lumo::Graphics& graphics) override;
    void ListItemClicked(int id, int row, int clickCount) override;

private:
    BaseApp& app;
    Lumo::ListWidget levels;
    Lumo::ScrollbarWidget scrollbar;
};
