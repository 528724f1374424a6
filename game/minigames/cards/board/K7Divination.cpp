#include "game/minigames/cards/board/K7Divination.h"

#include <utility>

#include "framework/app/basics/TextUtils.h"
#include "framework/app/xml/XmlFile.h"
#include "game/graphic/GameCursor.h"
#include "game/graphic/pictures/AppImage.h"
#include "game/ispy/Level.h"
#include "game/minigames/cards/board/DrawnLayer.h"
#include "game/minigames/cards/board/K7DivinationResults.h"
#include "game/minigames/cards/engine/TableReaders.h"
#include "game/minigames/cards/games/Divination2x2.h"
#include "game/minigames/cards/games/FairwaySolitaire.h"
#include "game/minigames/cards/games/MahjongSolitaire.h"
#include "game/shell/BaseApp.h"

namespace {

template <class Game> std::unique_ptr<cards::CardGame> MakeGame(BaseBoard& owner) {
    return std::make_unique<Game>(owner);
}

constexpr struct {
    const char* type;
    std::unique_ptr<cards::CardGame> (*make)(BaseBoard& owner);
} cCardGames[] = {
    {"mahjong", MakeGame<cards::MahjongSolitaire>},
    {"2x2", MakeGame<cards::Divination2x2>},
    {"medichi", MakeGame<cards::CardGame>},
    {"fairway", MakeGame<cards::FairwaySolitaire>},
};

// An element with a "path" is replaced by the element called `name` in that file.
XmlNode FollowPath(const XmlNode& element, const std::string& name, XmlFile& file) {
    if (!element.HasAttribute("path")) return element;
    file.Load(element.GetString("path"));
    return file.GetChild(name);
}

}

K7Divination::K7Divination(BaseApp& app, const std::string& storyFile)
    : K7TrickBoard(app, storyFile), game(MakeGame<cards::CardGame>(*this)) {}

K7Divination::~K7Divination() = default;

// Loading.

bool K7Divination::LoadGameFile(const std::string& path, XmlFile& meta) {
    if (!K7TrickBoard::LoadGameFile(path, meta)) return false;
    const XmlNode deck = meta.GetChild("Cards");
    if (deck.HasAttribute("after")) scene->RequireLayer(deck, "after");
    scene->InsertLayer(std::make_unique<cards::DrawnLayer>([this](Lumo::Graphics& graphics) { game->Draw(graphics); }),
                       deck.GetString("after"), ispy::Level::After);
    XmlFile deckFile;
    return ReadDeck(FollowPath(deck, "Cards", deckFile)) && CreateGame(meta.GetChild("Game"));
}

// A card without its pictures could be neither seen nor clicked.
bool K7Divination::ReadDeck(const XmlNode& element) {
    const Lumo::Ref<Lumo::Image> backImage = LoadAppImageDefault(element.GetString("back"));
    for (XmlNode card = element.GetChild("Card"); card.IsValid(); card.Next()) {
        const Lumo::Ref<Lumo::Image> faceImage = LoadAppImageDefault(card.GetString("image"));
        if (!cards::Require(faceImage && backImage, card, "the card needs a face and a back") ||
            !cards::Require(deckCards.size() < cards::Group::cMostCards, card, "the deck has too many cards"))
            return false;
        deckCards.push_back(new cards::Card(card.GetInt("suit"), card.GetInt("value"), faceImage, backImage));
    }
    return true;
}

bool K7Divination::CreateGame(const XmlNode& element) {
    const std::string type = element.GetString("type");
    const auto* row =
        std::ranges::find_if(cCardGames, [&](auto& known) { return CompareNoCase(type, known.type) == 0; });
    if (!cards::Require(row != std::end(cCardGames), element, "there is no card game \"" + type + "\"")) return false;
    cards::CardList all;
    for (const auto& card : deckCards) all.push_back(card.Get());
    XmlFile gameFile;
    std::unique_ptr<cards::CardGame> created = row->make(*this);
    if (!created->Load(FollowPath(element, "Game", gameFile), *scene, all)) return false;
    game = std::move(created);
    return true;
}

void K7Divination::LoadGame(XmlFile& meta, XmlFile&) {
    const std::string goal = meta.GetChild("Goal").GetString("id");
    if (!goal.empty()) SetPanelText(app.TextTable->Get(goal));
}

// Play.

void K7Divination::StartPlay() {
    K7TrickBoard::StartPlay();
    game->Start();
}

void K7Divination::UpdateGame(float seconds) {
    if (!IsPlayStarted() || !CanUseHint()) return;
    game->Update(seconds);
    scene->Update(seconds);
    if (game->IsFinished() && CanUseHint()) Finish();  // after the clue that its last step may have opened
}

bool K7Divination::EndsInReading() const { return app.ReturnScreen == "FT_ROOM"; }

bool K7Divination::IsLastMoveMade() const {
    return solved || (IsPlayStarted() && game->IsDecided() && !EndsInReading());
}

void K7Divination::Finish() {
    if (std::exchange(gameOver, true)) return;
    if (EndsInReading()) GetDivinationResults(true)->Show(divinationId, game->FinalCards());
    else solved = true;
}

void K7Divination::DrawGame(Lumo::Graphics& graphics) { scene->Draw(graphics); }

void K7Divination::MouseMove(int mouseX, int mouseY) {
    game->MouseMove(mouseX, mouseY);
    K7TrickBoard::MouseMove(mouseX, mouseY);
}

void K7Divination::MouseLeave() {
    game->MouseMove(-1, -1);  // lets go of the pile that was under the pointer
    app.SetCursor(CursorPointer);
}

void K7Divination::MouseDown(int mouseX, int mouseY, int clickCode) {
    game->MouseDown(mouseX, mouseY);
    K7TrickBoard::MouseDown(mouseX, mouseY, clickCode);
}

// The menu would let the player leave while the reading is open.
void K7Divination::ShowGameMenu() {
    if (!app.GetDialog(K7DivinationResults::cDialogId)) K7TrickBoard::ShowGameMenu();
}

bool K7Divination::DebugKey(int key) {
    if (key != 'F') return K7TrickBoard::DebugKey(key);
    Finish();
    return true;
}
