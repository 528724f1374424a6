#include "game/minigames/match3/motion/Match3FallingElements.h"

#include <limits>

#include "game/graphic/XmlReaders.h"
#include "game/minigames/match3/keys/KeyPiece.h"

namespace GameMatch3 {

Match3FallingElements::Physics Match3FallingElements::Physics::Read(const XmlNode& node) {
    auto rate = [&](const char* attribute) { return std::max(ReadFloatCoordinate(node, attribute), 0.0f); };
    return {ReadFloatCoordinate(node, "fall_from_y"), rate("initial_speed"), rate("max_speed"), rate("acceleration")};
}

Match3FallingElements::Match3FallingElements(const Physics& physics, Match3Grid& grid, const Match3GridDrawer& cells,
                                             Match3Selection& selection, const Match3Swapper& swapper,
                                             const Match3Remover& remover, AbstractSoundSystem& sounds,
                                             Match3Handler& handler)
    : physics(physics),
      grid(grid),
      cells(cells),
      selection(selection),
      swapper(swapper),
      remover(remover),
      sounds(sounds),
      handler(handler),
      columns(size_t(grid.width)) {
    sounds.LoadSound("sounds/collide.ogg", "collide");
}

void Match3FallingElements::StartFall(Point cell) {
    if (!grid.Get(cell) || !IsFree({cell.x, cell.y + 1})) return;
    selection.Forget(*grid.Get(cell));
    const float y = float(cells.top + cell.y * cells.cellHeight);
    Column& column = columns[size_t(cell.x)];
    const auto above = std::ranges::find_if(column, [&](const auto& holder) { return holder.y <= y; });
    column.insert(above, {grid.Take(cell), y, physics.initialSpeed});
    Space(cell.x);
}

void Match3FallingElements::SetDelays() {
    for (Column& column : columns)
        for (size_t i = 0; i < column.size(); ++i) column[i].delay = 0.1f * float(i);
}

void Match3FallingElements::AddNew(int column, std::unique_ptr<Match3Element> element) {
    if (!element || column < 0 || column >= grid.width) return;
    columns[size_t(column)].push_back({std::move(element), physics.startY, physics.initialSpeed});
    Space(column);
}

std::vector<std::unique_ptr<Match3Element>> Match3FallingElements::TakeAll() {
    std::vector<std::unique_ptr<Match3Element>> all;
    for (Column& column : columns)
        for (auto& holder : std::exchange(column, {})) all.push_back(std::move(holder.element));
    return all;
}

void Match3FallingElements::Update(float seconds) {
    if (IsEmpty()) return;
    bool anyLanded = false;
    for (int column = 0; column < grid.width; ++column) anyLanded |= UpdateColumn(column, seconds);
    if (anyLanded) sounds.Play("collide");  // once for all, or a whole row would be far too loud
    if (IsEmpty()) handler.OnFallingFinished();
}

bool Match3FallingElements::UpdateColumn(int column, float seconds) {
    Column& holders = columns[size_t(column)];
    for (auto& holder : holders) {
        Advance(holder, seconds);
        const int row = RowAt(holder.y);
        if (!IsFree({column, row + 1})) Land(std::move(holder.element), {column, row});
    }
    const bool anyLanded = std::erase_if(holders, [](const auto& holder) { return !holder.element; }) > 0;
    Space(column);
    return anyLanded;
}

void Match3FallingElements::Advance(Match3FallingElementHolder& holder, float seconds) const {
    if (holder.delay > 0) {
        holder.delay -= seconds;
        return;
    }
    holder.y += holder.speed * seconds;
    holder.speed = std::min(holder.speed + physics.acceleration * seconds, physics.maxSpeed);
    holder.element->Update(seconds);
}

// An element that finds its column full is discarded.
void Match3FallingElements::Land(std::unique_ptr<Match3Element> element, Point cell) {
    while (!IsFree(cell)) --cell.y;
    if (cell.y >= 0) {
        cells.Place(*element, cell, {});
        grid.Set(cell, std::move(element));
    } else if (KeyPiece* piece = element->GetKeyPiece()) {
        piece->ReturnToPool();
    }
}

// Keeps the elements of a column from overlapping.
void Match3FallingElements::Space(int column) {
    float lowest = std::numeric_limits<float>::max();
    for (auto& holder : columns[size_t(column)]) {
        holder.y = std::min(holder.y, lowest);
        lowest = holder.y - float(cells.cellHeight);
        cells.Place(*holder.element, {column, 0}, {0, TruncateToInt(holder.y - float(cells.top))});
    }
}

int Match3FallingElements::RowAt(float y) const { return cells.CellAt({0, TruncateToInt(y)}).y; }

void Match3FallingElements::Draw(Lumo::Graphics& graphics) const {
    for (const Column& column : columns)
        for (const auto& holder : column)
            if (holder.delay <= 0 || holder.y > 0) holder.element->Draw(graphics);
}

bool Match3FallingElements::IsEmpty() const { return std::ranges::all_of(columns, &Column::empty); }

bool Match3FallingElements::IsFree(Point cell) const {
    return cell.y < grid.height && !grid.Get(cell) && !swapper.IsSwapping(cell) && !remover.IsBeingRemoved(cell);
}

}
