#pragma once
#include <memory>
#include <string>
#include <vector>

#include "game/frame/minigame/K7TrickBoard.h"

namespace cards {
class Card;
class CardGame;
}

// The table on which one of the card games is played, between the layers of a scene. In the story it ends like any
// level; begun in the fortune teller's room, it ends in a reading of the cards that were found.
class K7Divination : public K7TrickBoard {
public:
    K7Divination(BaseApp& app, const std::string& storyFile);
    ~K7Divination() override;

    void StartPlay() override;
    void DrawGame(Lumo::Graphics& graphics) override;
    void MouseMove(int x, int y) override;
    void MouseLeave() override;
    using K7TrickBoard::MouseDown;
    void MouseDown(int x, int y, int clickCode) override;
    void ShowGameMenu() override;
    bool IsLastMoveMade() const override;
    bool DebugKey(int key) override;  // F ends the game

    ispy::Level* GetScene() const override { return scene.get(); }
    cards::CardGame& GetGame() const { return *game; }

    std::string divinationId;  // which reading; the room sets it

private:
    bool LoadGameFile(const std::string& path, XmlFile& meta) override;
    bool ReadDeck(const XmlNode& element);
    bool CreateGame(const XmlNode& element);
    void LoadGame(XmlFile& meta, XmlFile& interfaceFile) override;
    void UpdateGame(float seconds) override;
    bool EndsInReading() const;
    void Finish();

    std::vector<Lumo::Ref<cards::Card>> deckCards;
    std::unique_ptr<cards::CardGame> game;  // never null
    bool gameOver = false;
};
