#pragma once
#include "game/minigames/match3/plain/Match3Board.h"
#include "game/minigames/match3/plain/Match3ManyEndPlaces.h"

namespace GameMatch3 {

// Match three for a collection: matched elements fly to the place of their type, until all places are full.
class Match3ManyBoard : public Match3Board {
public:
    Match3ManyBoard(BaseApp& app, const std::string& levelFile, const std::string& layoutFile);

    void Update() override;
    void Draw(Lumo::Graphics& graphics) override;

    const Match3ManyEndPlaces& GetEndPlaces() const { return endPlaces; }

private:
    Match3ManyBoard(BaseApp& app, const std::string& levelFile, const std::string& layoutFile, XmlFile& level);

    bool IsGoalReached() const override { return endPlaces.AllFull(); }
    bool IsLastMoveMade() const override;
    void PlaceKeyPieceInGrid() override {}
    void ShowCounts() override;
    void DrawCollection(Lumo::Graphics& graphics) const override;
    void OnMatch(Match3Element& element) override;
    void SendCopy(const Match3Element& element);

    Match3ManyEndPlaces endPlaces;
    std::vector<Lumo::Ref<Match3ElementGraphic>> flights;  // they stay where they arrive
};

}
