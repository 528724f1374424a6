#include "game/shell/screens/MenuBoard.h"

#include "framework/app/xml/XmlFile.h"
#include "game/shell/BaseApp.h"

MenuBoard::MenuBoard(BaseApp& app, const std::string& path)
    : app(app), levels(app.Font8.Get(), this), scrollbar(&levels) {
    XmlFile file(path);
    for (XmlNode level = file.GetChild("Level"); level.IsValid(); level.Next())
        levels.AddLine(level.GetString("name"), true);
    levels.scrollbar = &scrollbar;
    scrollbar.SetMaxValue(levels.GetLineCount());
    scrollbar.SetValue(0);
}

void MenuBoard::OnAttached(Lumo::WidgetManager* newManager) {
    Widget::OnAttached(newManager);
    int listWidth = levels.GetOptimalWidth();
    newManager->AddWidget(&levels);
    levels.Resize(width / 2 - listWidth / 2, 15, listWidth, height - 30);
    newManager->AddWidget(&scrollbar);
    scrollbar.ResizeScrollbar(width / 2 + listWidth / 2, 15, 40, height - 30);
}

void MenuBoard::OnDetached(Lumo::WidgetManager* oldManager) {
    oldManager->RemoveWidget(&levels);
    oldManager->RemoveWidget(&scrollbar);
    Widget::OnDetached(oldManager);
}

void MenuBoard::Update() {
    Widget::Update();
    MarkDirty();
}

void MenuBoard::Draw(Lumo::Graphics& graphics) {
    graphics.SetColor(Color::Black);
    graphics.FillRect(0, 0, width, height);
}

void MenuBoard::ListItemClicked(int, int row, int) { app.SwitchToBoard(levels.GetStringAt(row), false); }
