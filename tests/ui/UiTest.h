#pragma once
#include <gtest/gtest.h>

#include <string>

#include "framework/app/LumoAppBase.h"
#include "framework/display/Font.h"
#include "framework/display/Graphics.h"
#include "framework/display/images/MemoryImage.h"
#include "framework/ui/Widget.h"

// Every character is a box of 8 by 12 pixels in a cell of 10 by 16.
class BoxFont : public Lumo::Font {
public:
    BoxFont() {
        mAscent = 12;
        mHeight = 16;
    }
    using Font::DrawString;
    using Font::StringWidth;
    int StringWidth(const std::wstring& text) override { return 10 * int(text.size()); }
    void DrawString(Lumo::Graphics& graphics, int x, int y, const std::wstring& text, const Color& color,
                    const Rect&) override {
        Lumo::Graphics own(graphics);
        own.SetColor(color);
        for (size_t i = 0; i < text.size(); ++i) own.FillRect(x + 10 * int(i), y - 12, 8, 12);
    }
    Font* Duplicate() const override { return new BoxFont(*this); }
};

class UiApp : public Lumo::LumoAppBase {
public:
    void SetCursor(int number) override { cursorNum = number; }
    std::string GetClipboard() override { return clipboard; }
    using LumoAppBase::Popup;
    int Popup(const std::string& text) override {
        popups.push_back(text);
        return 0;
    }
    std::vector<std::string> TakePopups() { return std::exchange(popups, {}); }

    std::string clipboard;
    std::vector<std::string> popups;
};

// An application whose widgets are drawn into a picture in memory.
class UiTest : public testing::Test {
protected:
    UiTest() {
        app.width = 200;
        app.height = 150;
        screen->Create(app.width, app.height);
        screen->SetImageMode(false, false);  // opaque, as a real screen is
        manager.SetScreenImage(screen.Get());
        manager.SetMouseRects({0, 0, app.width, app.height}, {0, 0, app.width, app.height});
    }

    // Columns of the given width, each in its own colour.
    Lumo::Ref<Lumo::Image> Striped(std::vector<uint32_t> colors, int stripe, int height) {
        std::vector<uint32_t> pixels;
        for (int i = 0; i < int(colors.size()) * stripe * height; ++i)
            pixels.push_back(0xFF000000 | colors[i / stripe % colors.size()]);
        auto image = Lumo::MakeRef<Lumo::MemoryImage>(&app);
        image->SetBits(pixels.data(), int(colors.size()) * stripe, height);
        return image;
    }
    uint32_t Drawn(int x, int y) {
        manager.DrawScreen();
        return Pixel(x, y);
    }

    void Click(int x, int y, int code = 1) {
        manager.MouseDown(x, y, code);
        manager.MouseUp(x, y, code == 2 ? 1 : code);
    }
    void Update(int count) {
        for (int i = 0; i < count; ++i) manager.UpdateFrame();
    }
    uint32_t Pixel(int x, int y) { return screen->GetBits()[y * screen->GetWidth() + x] & 0xFFFFFF; }

    UiApp app;
    Lumo::WidgetManager& manager = *app.widgetManager;
    Lumo::Ref<Lumo::MemoryImage> screen = Lumo::MakeRef<Lumo::MemoryImage>(&app);
    Lumo::Ref<Lumo::Font> font = Lumo::MakeRef<BoxFont>();
};
