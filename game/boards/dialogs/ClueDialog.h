#pragma once
#include "game/boards/aids/TextBlock.h"
#include "game/boards/dialogs/BoardDialog.h"

// Shows the clue that the player has found: its picture and a few words.
class ClueDialog : public BoardDialog {
public:
    ClueDialog(BaseApp& app, const std::string& layoutPath, const std::string& picturePath, const std::string& textId);

    void Update() override;
    void Draw(Lumo::Graphics& graphics) override;
    void ButtonReleased(int id) override;

private:
    void OnShown() override;

    Lumo::Ref<Lumo::DDImage> picture;  // drawn over the background, from the same corner
    TextBlock text;
};
