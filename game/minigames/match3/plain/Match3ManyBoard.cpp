#include "game/minigames/match3/plain/Match3ManyBoard.h"

#include "framework/app/diagnosis/TellProblem.h"
#include "game/boards/StepSeconds.h"
#include "game/graphic/effectors/ScaleAdvEffector.h"

namespace GameMatch3 {

Match3ManyBoard::Match3ManyBoard(BaseApp& app, const std::string& levelFile, const std::string& layoutFile)
    : Match3ManyBoard(app, levelFile, layoutFile, *std::make_unique<XmlFile>(levelFile)) {}

Match3ManyBoard::Match3ManyBoard(BaseApp& app, const std::string& levelFile, const std::string& layoutFile,
                                 XmlFile& level)
    : Match3Board(app, levelFile, layoutFile, level), endPlaces(level.GetChild("ElementEndPlaces")) {
    Match3ManyBoard::ShowCounts();
    if (endPlaces.AllFull()) TellProblem(levelFile, "there are no \"ElementEndPlaces\" to fill");
    for (XmlNode place = level.GetChild("ElementEndPlaces").GetChild("place"); place.IsValid(); place.Next()) {
        const std::string type = place.GetString("type");
        if (!endPlaces.HasRoom(type) || field.factory.Makes(type)) continue;
        TellProblem(place,
                    "no \"Element\" with a \"coeff\" has the type \"" + type + "\", so this place can never be filled");
        LeaveBrokenLevel();
    }
}

void Match3ManyBoard::OnMatch(Match3Element& element) {
    if (endPlaces.HasRoom(element.type)) SendCopy(element);
    Match3Board::OnMatch(element);
}

bool Match3ManyBoard::IsLastMoveMade() const {
    Match3ManyEndPlaces places = endPlaces;
    for (const Match3Element* element : field.GetComingMatches())
        if (places.HasRoom(element->type)) places.AddOne(element->type);
    return places.AllFull();
}

void Match3ManyBoard::SendCopy(const Match3Element& element) {
    const float scale = endPlaces.endScale;
    flights.push_back(new Match3ElementGraphic(field.factory.Create(element.type), field.cells.CellCentre(element.cell),
                                               endPlaces.SlotPosition(element.type)));
    flights.back()->AddEffector(new graphic::ScaleAdvEffector(Match3ElementGraphic::cFlight, 1, scale, 1, scale,
                                                              new graphic::modifiers::SinExpand));
    endPlaces.AddOne(element.type);
}

void Match3ManyBoard::ShowCounts() {
    items.found = endPlaces.TotalCount();
    items.total = endPlaces.TotalAmount();
}

void Match3ManyBoard::Update() {
    Match3Board::Update();
    if (IsPaused()) return;
    for (const auto& flight : flights) flight->UpdateEffectors(cStepSeconds);
}

void Match3ManyBoard::Draw(Lumo::Graphics& graphics) {
    Match3Board::Draw(graphics);
    if (IsCollectionOnTop()) DrawCollection(graphics);
}

void Match3ManyBoard::DrawCollection(Lumo::Graphics& graphics) const {
    for (const auto& flight : flights) flight->Draw(graphics);
}

}
