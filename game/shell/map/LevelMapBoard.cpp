#include "game/shell/map/LevelMapBoard.h"

#include "framework/app/diagnosis/TellProblem.h"
#include "game/boards/FourStateButton.h"
#include "game/boards/StepSeconds.h"
#include "game/graphic/Decorations.h"
#include "game/graphic/effectors/BlinkEffector.h"
#include "game/shell/map/MapReaders.h"

namespace levelmap {

LevelMapBoard::LevelMapBoard(BaseApp& app, const std::string& path)
    : BaseBoard(app, "", ""), player(app.Profiles->GetCurrent()), progress(player, *app.Factory, spreads) {
    XmlFile file(path);
    LoadTable(file);
    LoadPageMarks(file);
    LoadSpreads(file.GetChild("Levels"));
    LoadButtons(file);
    bigPicture.emplace(app, file.GetChild("BigPicture"), progress);
    cluePage.emplace(app, file.GetChild("Clues"), progress);
}

LevelMapBoard::~LevelMapBoard() = default;

// Loading.

void LevelMapBoard::LoadSpreads(const XmlNode& element) {
    for (XmlNode group = element.GetChild("LevelGroup"); group.IsValid(); group.Next()) {
        Spread& spread = spreads.emplace_back();
        for (XmlNode level = group.GetChild("Level"); level.IsValid() && spread.size() < 2; level.Next()) {
            spread.push_back({level.GetString("name"),
                              level.GetString("type"),
                              {},
                              ReadPicture(level, "small_pic", photoCenters[spread.size()]),
                              ReadPicture(level, "big_pic", {})});
            for (XmlNode other = level.GetChild("complete_level"); other.IsValid(); other.Next())
                spread.back().openedBy.push_back(other.GetString("name"));
        }
    }
}

void LevelMapBoard::LoadTable(XmlFile& file) {
    const auto readLayer = [&file](const char* name) {
        const Picture layer = MakeImageGraphic(file.GetChild(name).GetString("path"));
        layer->SetTopLeft(0, 0);
        return layer;
    };
    table = readLayer("Background1");
    tableShadow = MakeMovingGraphic(file.GetChild("TableShadow"));
    tableThings = readLayer("Background2");
    book = readLayer("BookLayer");
    for (Mode each : {Levels, Clues}) {
        const XmlNode bookmark = file.GetChild("Bookmarks").GetChild(each == Levels ? "levels" : "clues");
        bookmarks[each] = ReadPicture(bookmark, "path", ReadPlace(bookmark));
    }
    LoadBackgroundParticles(file.GetChild("BackgroundParticles"), particles);
}

void LevelMapBoard::LoadPageMarks(XmlFile& file) {
    XmlNode center = file.GetChild("PhotosCenters").GetChild("pic_center");
    photoCenters.fill(ReadPlace(center));
    if (center.Next(); center.IsValid()) photoCenters[Right] = ReadPlace(center);
    lockedIcon = ReadPicture(file.GetChild("StatusIcons").GetChild("Locked"), "path", {});
    completedIcon = ReadPicture(file.GetChild("StatusIcons").GetChild("Completed"), "path", {});

    const XmlNode numbers = file.GetChild("BookPageNumbers");
    pageNumber = ReadLabel(app, numbers);
    numberCenters = {ReadPlace(numbers.GetChild("first_number")), ReadPlace(numbers.GetChild("second_number"))};

    const XmlNode words = file.GetChild("SelectLevelStringEffect"), alphas = words.GetChild("alpha_range");
    const auto readAlpha = [&alphas](const char* name) { return std::clamp(alphas.GetFloat(name), 0.0f, 255.0f); };
    invitation = ReadPicture(words, "path", ReadPlace(words));
    invitation->AddEffector(new graphic::BlinkEffector(1, readAlpha("start"), readAlpha("end")));

    const XmlNode turn = file.GetChild("PageAnimation");
    pageAnimation.emplace(turn.GetString("anim_path"));
    pageAnimationPlace = ReadXmlIntPair(turn, "x", "y");
}

void LevelMapBoard::LoadButtons(XmlFile& file) {
    static constexpr std::pair<const char*, const char*> names[] = {
        {"ButtonPrev", "button_prev"}, {"ButtonNext", "button_next"}, {"ButtonMainMenu", "button_main_menu"}};
    const Rect screen(0, 0, app.width, app.height);
    for (ButtonId id : {Previous, Next, MainMenu}) {
        const ButtonDesc look = ReadButtonDesc(app, file.GetChild(names[id].first));
        const Rect place = ReadXmlRect(file.GetChild(names[id].second), "x", "y", "w", "h");
        const bool needsStandIn = id == MainMenu && (!look.normal || screen.Intersection(place).IsEmpty());
        buttons[id] =
            CreateFourStateButton(id, this, needsStandIn ? StandardButtonDesc(app, "BUTTON_MAIN_MENU") : look);
        if (needsStandIn) TellProblem(file.GetChild(names[id].second), "the map has no button to the main menu");
        else buttons[id]->Resize(place);
        AddWidget(buttons[id].get());
    }
}

// Pages.

void LevelMapBoard::OnAttached(Lumo::WidgetManager* newManager) {
    BaseBoard::OnAttached(newManager);
    InitPages();
}

// The player sees the book turn to the newest spread each time, until a level has been chosen there.
void LevelMapBoard::InitPages() {
    const int newest = progress.GetNewestSpread();
    const bool turns = newest > 0 && newest != player.lastMapPage;
    current = target = newest - turns;
    if (turns) TurnPage(1);
    if (const LevelDesc* page = GetPage(newest, Left)) SelectPage(*page);
    UpdatePageButtons();
}

const LevelDesc* LevelMapBoard::GetPage(int spread, Side side) const {
    return size_t(spread) < spreads.size() && side < spreads[size_t(spread)].size() ? &spreads[size_t(spread)][side]
                                                                                    : nullptr;
}

void LevelMapBoard::TurnPage(int step) {
    if (size_t(current + step) >= spreads.size()) return;
    target = current + step;
    pageAnimation->Play(step > 0 ? "next" : "prev", false);
}

void LevelMapBoard::SelectPage(const LevelDesc& page) {
    player.lastMapPage = current;
    bigPicture->SetLevel(page);
}

void LevelMapBoard::SetMode(Mode newMode) {
    mode = newMode;
    bigPicture->SetClueMode(mode == Clues);
    mode == Levels ? InitPages() : ShowClue(cluePage->GetIndex());
}

void LevelMapBoard::ShowClue(int index) {
    cluePage->ShowClue(index);
    for (const Spread& spread : spreads)
        for (const LevelDesc& page : spread)
            if (page.name == cluePage->CurrentClueLevel()) return SelectPage(page);
}

void LevelMapBoard::UpdatePageButtons() {
    const int index = mode == Levels ? current : cluePage->GetIndex();
    const int count = mode == Levels ? int(spreads.size()) : cluePage->GetCount();
    buttons[Previous]->SetVisible(!IsTurning() && index > 0);
    buttons[Next]->SetVisible(!IsTurning() && index < count - 1);
}

void LevelMapBoard::Update() {
    BaseBoard::Update();
    pageAnimation->Update(cStepSeconds);
    const Sequence* turn = pageAnimation->GetCurrentSequence();
    if (!turn || turn->fps <= 0 || turn->IsFinished()) current = target;
    for (const Picture& picture : {invitation, tableShadow}) picture->Update(cStepSeconds);
    bigPicture->Update(cStepSeconds);
    cluePage->Update(cStepSeconds);
    particles.Update(cStepSeconds);
    UpdatePageButtons();
}

// What the player does.

void LevelMapBoard::MouseDown(int mouseX, int mouseY, int clickCode) {
    BaseBoard::MouseDown(mouseX, mouseY, clickCode);
    if (clickCode != 1 && clickCode != 2) return;
    if (!IsTurning()) ChooseAt(mouseX, mouseY);
    if (!bigPicture->IsClickable({mouseX, mouseY})) return;
    app.Sounds->Play("select");
    app.StartLevelFromMap(bigPicture->GetLevel()->name, bigPicture->StartsAnew());
}

void LevelMapBoard::ChooseAt(int mouseX, int mouseY) {
    const auto isHit = [=](const Picture& picture) { return picture->GetRect().Contains(mouseX, mouseY); };
    for (Side side : {Left, Right})
        if (const LevelDesc* page = GetPage(current, side); mode == Levels && page && isHit(page->smallPicture))
            SelectPage(*page);
    const Mode other = mode == Levels ? Clues : Levels;
    if (isHit(bookmarks[mode]) || !isHit(bookmarks[other])) return;
    app.Sounds->Play("ui_click");
    SetMode(other);
}

void LevelMapBoard::ButtonReleased(int id) {
    if (IsTurning()) return;
    if (id == MainMenu) return app.GoToMainMenu();
    const int step = id == Next ? 1 : -1;
    mode == Levels ? TurnPage(step) : ShowClue(cluePage->GetIndex() + step);
}

// Drawing.

void LevelMapBoard::DrawGame(Lumo::Graphics& graphics) {
    if (!table->HasImage()) {
        graphics.SetColor(Color::Black);
        graphics.FillRect(0, 0, width, height);
    }
    table->Draw(graphics);
    if (!player.eyeCandyOff) tableShadow->Draw(graphics);
    for (const Picture& picture : {tableThings, bookmarks[mode == Levels ? Clues : Levels], bookmarks[mode], book})
        picture->Draw(graphics);
    bigPicture->Draw(graphics);
    mode == Levels ? DrawPages(graphics) : cluePage->Draw(graphics);
    particles.Draw(graphics);
}

// The leaf in the air hides one page of each spread.
void LevelMapBoard::DrawPages(Lumo::Graphics& graphics) {
    DrawPage(graphics, std::min(current, target), Left);
    DrawPage(graphics, std::max(current, target), Right);
    if (!IsTurning()) {
        DrawPageNumbers(graphics);
        invitation->Draw(graphics);
    } else if (const Frame* leaf = pageAnimation->GetFrame(pageAnimation->GetFrameIndex())) {
        graphics.DrawImage(leaf->image.Get(), pageAnimationPlace.x + leaf->x, pageAnimationPlace.y + leaf->y);
    }
}

void LevelMapBoard::DrawPage(Lumo::Graphics& graphics, int spread, Side side) {
    const LevelDesc* page = GetPage(spread, side);
    if (!page) return;
    page->smallPicture->Draw(graphics);
    if (progress.IsLevelLocked(*page)) DrawAt(graphics, *lockedIcon, photoCenters[side]);
    else if (progress.IsLevelChainCompleted(page->name)) DrawAt(graphics, *completedIcon, photoCenters[side]);
}

void LevelMapBoard::DrawPageNumbers(Lumo::Graphics& graphics) {
    size_t before = 0;
    for (int spread = 0; spread < current; ++spread) before += spreads[size_t(spread)].size();
    for (Side side : {Left, Right}) {
        if (!GetPage(current, side)) continue;
        pageNumber->SetText(std::to_string(before + side + 1));
        DrawAt(graphics, *pageNumber, numberCenters[side]);
    }
}

}
