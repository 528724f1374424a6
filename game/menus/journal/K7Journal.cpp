#include "game/menus/journal/K7Journal.h"

#include <algorithm>

#include "framework/app/basics/Helpers.h"
#include "game/boards/BaseBoard.h"
#include "game/boards/StepSeconds.h"
#include "game/graphic/Numbers.h"
#include "game/graphic/pictures/RenderTarget.h"
#include "game/ispy/Level.h"
#include "game/shell/BaseApp.h"
#include "platform/system/Time.h"

K7Journal::K7Journal(BaseApp& app)
    : Dialog(nullptr, nullptr, cDialogId, true, "", "", "", NoButtons),
      app(app),
      level(std::make_unique<ispy::Level>()) {
    Resize(0, 0, app.width, app.height);
}

K7Journal::~K7Journal() { Unload(); }

// Opening.

void K7Journal::Show() {
    WaitUntilLoaded();
    Dismiss();  // adding a dialog deletes the one that has its id
    IsLoadingScreen() ? loadingSign.Show() : loadingSign.Hide();
    Disable(CloseId, IsLoadingScreen());
    app.AddDialog(this);
}

void K7Journal::Open(unsigned levelRequest) {
    request = levelRequest;
    Show();
}

void K7Journal::OnAttached(Lumo::WidgetManager* newManager) {
    Dialog::OnAttached(newManager);
    SetQuiet(true);
    app.PlayEffectSound("open_journal");
    background = new graphic::ScreenshotImage(3, 2);
    phase = Phase::Growing;
    elapsed = 0;
    closeWanted = false;
    OpenAtBookmark();
    RenderSnapshot();
    pausedBoard = app.GetCurrentBaseBoard();
    if (pausedBoard) pausedBoard->Pause();
}

void K7Journal::FinishGrowing() {
    phase = Phase::Open;
    app.Loader->Hurry();
    ShowScreenBeneath(false);
    RefreshHover();
}

// Closing.

void K7Journal::Close() {
    closeWanted = false;
    buttons.MouseLeave();
    if (request) {
        pausedBoard = nullptr;  // it has handed back
        app.ShowLoadedBoard(*std::exchange(request, std::nullopt));
        app.widgetManager->BringToFront(this);
    }
    // The new level may have opened the book again, or the program has ended.
    if (!IsShown() || phase != Phase::Open) return;
    SetQuiet(false);
    RenderSnapshot();
    phase = Phase::Shrinking;
    elapsed = 0;
    ShowScreenBeneath(true);
}

void K7Journal::Dismiss() { app.KillDialog(cDialogId, true, false); }

void K7Journal::OnDetached(Lumo::WidgetManager* oldManager) {
    buttons.MouseLeave();
    SetQuiet(false);
    ShowScreenBeneath(true);
    if (pausedBoard && pausedBoard == app.GetCurrentBaseBoard()) pausedBoard->ClosePauseDialog();
    pausedBoard = nullptr;
    phase = Phase::Growing;
    background = nullptr;
    snapshot = nullptr;
    Dialog::OnDetached(oldManager);
}

void K7Journal::SetQuiet(bool quiet) {
    if (std::exchange(isQuiet, quiet) == quiet) return;
    quiet ? app.SilenceLevelSounds() : app.RestoreLevelSounds();
    quiet ? app.Music->StartStory() : app.Music->StopStory();
}

void K7Journal::ShowScreenBeneath(bool show) {
    if (app.CurrentScreen) app.CurrentScreen->SetVisible(show);
}

// Time.

void K7Journal::UpdatePartial(float steps) {
    const float seconds = steps * cStepSeconds;
    MarkDirty();
    if (request && !loadingSign.IsGone()) {
        loadingSign.Update(seconds, app.Loader->IsDone(*request));
        Disable(CloseId, !loadingSign.IsGone());
        if (loadingSign.IsGone()) RefreshHover();
    }
    if (phase == Phase::Open) {
        pageFlip.Update(seconds);
        level->Update(seconds);
        // Here and not in the button's click: showing the next level can end anything, even the program.
        if (CanBeClosed() && (closeWanted || (request && !hasCloseButton))) Close();
    } else if ((elapsed += seconds) > openTime) {
        phase == Phase::Growing ? FinishGrowing() : Dismiss();
    }
}

// Drawing.

static Rect RectBetween(const Rect& from, const Rect& to, float progress) {
    const auto between = [&](int a, int b) { return TruncateToInt(Lerp(float(a), float(b), progress)); };
    return {between(from.x, to.x), between(from.y, to.y), between(from.width, to.width),
            between(from.height, to.height)};
}

void K7Journal::Draw(Lumo::Graphics& graphics) {
    const float part = phase == Phase::Open ? 1 : std::min(elapsed / openTime, 1.0f);
    const float size = phase == Phase::Shrinking ? 1 - part : part;
    background->SetAlpha(int(size * 255));
    background->Draw(graphics);
    Lumo::Graphics book(graphics);
    book.Translate(bookPos.x, bookPos.y);
    if (phase == Phase::Open) return DrawBook(book);
    const Rect place = RectBetween(fromRect, {0, 0, width, height}, size);
    book.SetColorizeImages(false);
    book.DrawImageStretched(snapshot.Get(), place.x, place.y, place.width, place.height);
}

void K7Journal::RenderSnapshot() {
    const RenderTarget target = RenderTarget::Create(width, height);
    DrawBook(*target.context);
    snapshot = target.image;
}

void K7Journal::DrawBook(Lumo::Graphics& graphics) {
    if (auto* text = level->FindLayerTextEffect("game_time_box")) text->SetText(GetGameTimeText());
    level->Draw(graphics);
}

std::string K7Journal::GetGameTimeText() const {
    const PlayerProfile& player = app.Profiles->GetCurrent();
    const int64_t seconds =
        int64_t(std::max(player.timePlayed, 0)) + (platform::Milliseconds() - player.clockStart) / 1000;
    std::string text = gameTimeFormat;
    if (const size_t place = text.find("%s"); place != std::string::npos)
        text.replace(place, 2, StrFormat("%d : %02d", int(seconds / 3600), int(seconds % 3600 / 60)));
    return text;
}

// Mouse.

void K7Journal::MouseMove(int mouseX, int mouseY) {
    if (TakesInput()) buttons.MouseMove(mouseX - bookPos.x, mouseY - bookPos.y);
}

void K7Journal::MouseDown(int mouseX, int mouseY, int clickCode) {
    if (!TakesInput()) return;
    const Point inBook{mouseX - bookPos.x, mouseY - bookPos.y};
    if (const ClickArea* area = ClickAreaAt(inBook)) ButtonReleased(area->id);
    else buttons.MouseDown(inBook.x, inBook.y, clickCode);
    const bool isUnused = TakesInput() && !buttons.current;
    if (isUnused && !hasCloseButton) ButtonReleased(CloseId);
}

void K7Journal::MouseUp(int mouseX, int mouseY, int clickCode) {
    if (TakesInput()) buttons.MouseUp(mouseX - bookPos.x, mouseY - bookPos.y, clickCode);
}

void K7Journal::RefreshHover() { MouseMove(app.widgetManager->lastMouseX, app.widgetManager->lastMouseY); }

void K7Journal::Disable(ButtonId buttonId, bool disable) {
    if (ISpyButton* button = buttons.FindButton(buttonId)) button->SetDisabled(disable);
}
