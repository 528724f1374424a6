#pragma once
#include <cstdint>
#include <string>
#include <vector>

#include "game/boards/CommonMenuWidget.h"
#include "game/graphic/pictures/ScreenshotImage.h"

// Covers the wait for the next board: a picture with changing texts slides in over the darkened screen, and out again
// once the board is there.
class LoadingBoard : public CommonMenuWidget {
public:
    LoadingBoard(BaseApp& app, unsigned request);  // of the application's loader

    void OnAttached(Lumo::WidgetManager* manager) override;
    void Update() override;
    void Draw(Lumo::Graphics& graphics) override;
    bool IsSliding() override;
    void OnClosed() override;

    bool blackBackdrop = false;  // after a film there is nothing to darken

private:
    void FadeCapture(const Color& from, const Color& to);
    void HandOver();

    unsigned request;
    bool handedOver = false;
    uint32_t startTime;  // milliseconds

    std::vector<std::string> texts;
    int textPeriod = 1;  // how many draws a text stays for
    int drawCount = 0;
    Rect textRect;  // on the screen
    Lumo::Ref<Lumo::Font> font;
    Color textColor;
    Lumo::Ref<graphic::ScreenshotImage> capture;
};
