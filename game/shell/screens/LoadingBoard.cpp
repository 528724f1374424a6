#include "game/shell/screens/LoadingBoard.h"

#include "framework/app/basics/Helpers.h"
#include "framework/app/xml/XmlFile.h"
#include "game/graphic/XmlReaders.h"
#include "game/graphic/effectors/ColorizeEffector.h"
#include "game/shell/BaseApp.h"
#include "platform/system/Time.h"

namespace {
constexpr Color Clear{0, 0, 0, 0};
}

LoadingBoard::LoadingBoard(BaseApp& app, unsigned request)
    : CommonMenuWidget(app),
      request(request),
      startTime(platform::Milliseconds()),
      capture(new graphic::ScreenshotImage(3, 2)) {
    hasAlpha = true;
    capture->SetColor(Clear);
    XmlFile file("./interface/loading.xml");
    if (!file.IsLoaded()) return;
    LoadBackground(file.GetChild("Background").GetString("path"));
    XmlNode text = file.GetChild("QuestionText");
    font = app.LoadCachedFont(text.GetString("font"));
    textColor = ReadColorAttribute(text, "font_color");
    textRect = ReadXmlRect(text, "x", "y", "width", "height");
    const int period = text.GetInt("update");
    if (period < 1) return;
    textPeriod = period;
    for (const char* id : {"text1", "text2", "text3"}) texts.push_back(app.TextTable->Get(text.GetString(id)));
}

void LoadingBoard::OnAttached(Lumo::WidgetManager* newManager) {
    CommonMenuWidget::OnAttached(newManager);
    FadeCapture(Clear, Color::White);
}

void LoadingBoard::FadeCapture(const Color& from, const Color& to) {
    capture->SetEffector(new graphic::ColorizeEffector({0, app.WindowAnimationTime}, from, to));
}

bool LoadingBoard::IsSliding() { return CommonMenuWidget::IsSliding() || !capture->EffectorsFinished(); }

void LoadingBoard::Update() {
    CommonMenuWidget::Update();
    if (app.Loader->IsDone(request)) {
        if (!handedOver) HandOver();
    } else if (!IsSliding()) {
        app.Loader->Hurry();
    }
    capture->UpdateEffectors(0.01f);
}

void LoadingBoard::HandOver() {
    handedOver = true;
    app.WriteToLogFile(StrFormat("Loading (%d) msec", int(platform::Milliseconds() - startTime)));
    StartClose();
    FadeCapture(Color::White, Clear);
    app.ShowLoadedBoard(request);
    app.widgetManager->BringToFront(this);
}

void LoadingBoard::OnClosed() {
    manager->RemoveWidget(this);
    app.SafeDeleteWidget(this);
    app.widgetManager->SetFocus(app.CurrentScreen);
}

void LoadingBoard::Draw(Lumo::Graphics& graphics) {
    if (blackBackdrop) {
        graphics.SetColor(Color::Black);
        graphics.FillRect(0, 0, width, height);
    }
    capture->Draw(graphics);
    Point origin = GetOrigin();
    if (background) graphics.DrawImage(background.Get(), origin.x, origin.y);
    if (!texts.empty()) {
        Point slide = GetSlideOffset();
        graphics.SetFont(font.Get());
        graphics.SetColor(textColor);
        graphics.WriteWordWrapped({textRect.x + slide.x, textRect.y + slide.y, textRect.width, textRect.height},
                                  texts[size_t(drawCount / textPeriod) % texts.size()]);
    }
    ++drawCount;
}
