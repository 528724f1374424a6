#include "game/minigames/match3/Match3Field.h"

#include "framework/app/diagnosis/TellProblem.h"
#include "game/minigames/grid/GridReaders.h"
#include "game/minigames/match3/rules/Match3Matcher.h"
#include "game/minigames/match3/rules/Move.h"

namespace GameMatch3 {

static Match3ElementFactory LoadFactory(XmlFile& file, const Match3Drawer& images, const std::string& weight) {
    Match3ElementFactory factory(images);
    factory.Load(file, weight);
    return factory;
}

Match3Field::Match3Field(XmlFile& file, const std::string& startWeight, std::unique_ptr<Match3Remover> newRemover,
                         Point screenSize, AbstractSoundSystem& sounds, Match3Handler& handler)
    : factory(LoadFactory(file, images, "coeff")),
      startFactory(LoadFactory(file, images, startWeight)),
      grid(ReadGridSize(file.GetChild("Grid"))),
      cells(GridDrawer::Read(file.GetChild("Grid"))),
      swapper(grid, ReadAnimTime(file.GetChild("Swapper")), handler),
      selection(file.GetChild("Selection"), cells, factory),
      remover(std::move(newRemover)),
      falling(Match3FallingElements::Physics::Read(file.GetChild("FallingElements")), grid, cells, selection, swapper,
              *remover, sounds, handler),
      shuffle(screenSize, handler),
      sounds(sounds),
      handler(handler),
      explosionModels(file.GetChild("Particles"), factory.GetTypes()) {
    images.Load(file);
    grid.Fill(startFactory);
    cells.Update(0, grid, swapper);
}

bool Match3Field::CheckPlayable(XmlFile& file) const {
    auto require = [&](bool holds, const char* element, const char* problem) {
        if (!holds) TellProblem(file.GetChild(element), problem);
        return holds;
    };
    return grid.width > 0 &&
           require(HasRoomForMove(grid.width, grid.height), "Grid", "the \"Grid\" is too small for a move") &&
           require(cells.HasSize(), "Grid", "the cells of the \"Grid\" have no size") &&
           require(factory.HasChoice(), "Element",
                   "at least two \"Element\" need a \"type\" of their own and a \"coeff\"") &&
           require(falling.physics.Moves(), "FallingElements", "the \"FallingElements\" have no speed");
}

// The player's hand.

void Match3Field::Select(Match3Element& element) {
    selection.Select(element);
    sounds.Play("select");
}

bool Match3Field::CanSwapWith(const Match3Element* target) const {
    const Match3Element* selected = selection.GetSelected();
    return target && selected && AreNeighbours(target->cell, selected->cell) &&
           !remover->HasRemovalBelow(target->cell) && !remover->HasRemovalBelow(selected->cell);
}

void Match3Field::StartSwap(const Match3Element& target) {
    sounds.Play("swap");
    swapper.Start(selection.GetSelected()->cell, target.cell);
    selection.Clear();
}

std::vector<const Match3Element*> Match3Field::GetComingMatches() const {
    if (!swapper.IsActive() || !remover->IsIdle() || !falling.IsEmpty()) return {};
    const Match3Element &first = *swapper.GetFirst(), &second = *swapper.GetSecond();
    TypeGrid types = grid.GetTypes();
    types.Set(first.cell, second.type);
    types.Set(second.cell, first.type);
    std::vector<const Match3Element*> matches;
    for (Point cell : Match3Matcher(types).FindLines())
        matches.push_back(cell == first.cell ? &second : cell == second.cell ? &first : grid.Get(cell));
    return matches;
}

// Responses to the handler's calls.

void Match3Field::Remove(Match3Element& matched) {
    selection.Forget(matched);
    cells.Place(matched);
    if (factory.IndexOfElementType(matched) < explosionModels.wrappers.size())
        explosions.Add(explosionModels.SpawnFor(matched.type, matched.GetPosition().x, matched.GetPosition().y));
    remover->Remove(grid.Take(matched.cell));
}

void Match3Field::CloseGaps() {
    for (int x = 0; x < grid.width; ++x)
        for (int y = grid.height - 1; y >= 0; --y) falling.StartFall({x, y});
    falling.SetDelays();
    adder.Refill(factory);
}

void Match3Field::StartShuffle() {
    selection.Clear();
    swapper.Finish();
    std::vector<std::unique_ptr<Match3Element>> all = falling.TakeAll();
    for (const Match3Element* element : grid.GetAll()) all.push_back(grid.Take(element->cell));
    shuffle.Start(std::move(all));
}

// Time.

void Match3Field::Update(float seconds) {
    swapper.Update(seconds);
    cells.Update(seconds, grid, swapper);
    remover->Update(seconds);
    falling.Update(seconds);
    shuffle.Update(seconds);
    // A gap that opened under two elements while they were lifted is still there when they are put down.
    if (!IsAnythingMoving() && !grid.IsFull()) handler.OnRemovalFinished();
}

bool Match3Field::IsAnythingMoving() const {
    return swapper.IsActive() || !remover->IsIdle() || !falling.IsEmpty() || shuffle.IsActive();
}

bool Match3Field::IsAtRest() const { return !IsAnythingMoving() && grid.IsFull(); }

void Match3Field::UpdateExplosions(float seconds) {
    explosions.Update(seconds);
    std::erase_if(explosions.wrappers, [](const auto& explosion) { return explosion->IsStopped(); });
}

void Match3Field::DrawLying(Lumo::Graphics& graphics) const {
    cells.Draw(graphics, grid, swapper);
    selection.Draw(graphics);
}

void Match3Field::DrawFlying(Lumo::Graphics& graphics) const {
    falling.Draw(graphics);
    shuffle.Draw(graphics);
}

}
