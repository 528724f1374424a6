#include "game/minigames/swaps/blocks/SwapBlocks.h"

#include <algorithm>
#include <cmath>

#include "framework/app/diagnosis/TellProblem.h"
#include "game/graphic/effectors/MoveEffector.h"
#include "game/ispy/Level.h"
#include "game/ispy/layers/LayerFadeEffector.h"

bool SwapBlocks::Cell::BelongsAt(FloatPoint place) const { return std::hypot(place.x - home.x, place.y - home.y) < 10; }

SwapBlocks::SwapBlocks(const XmlNode& element, const ispy::Level& scene) : selectionModel(element.GetString("select")) {
    for (XmlNode cell = element.GetChild("Cell"); cell.IsValid(); cell.Next()) LoadCell(element, cell, scene);
    Shuffle();
    PlaceThoseAtHome();
    if (IsAssembled()) TellProblem(element, "\"Swap\" needs two \"Cell\" layers that lie apart");
}

static bool NamesBlock(const XmlNode& swap, const std::string& name) {
    for (XmlNode cell = swap.GetChild("Cell"); cell.IsValid(); cell.Next())
        if (name == cell.GetString("layer")) return true;
    return false;
}

void SwapBlocks::LoadCell(const XmlNode& swap, const XmlNode& element, const ispy::Level& scene) {
    ispy::Layer* layer = scene.RequireLayer(element, "layer");
    ispy::Layer* inPlaceLayer = scene.RequireLayer(element, "inplace");
    if (!layer || !inPlaceLayer) return;
    if (IsBlock(layer)) return TellProblem(element, "this layer is a block already");
    if (NamesBlock(swap, inPlaceLayer->name)) return TellProblem(element, "the \"inplace\" layer is a block itself");
    if (!layer->GetImage()) return TellProblem(element, "a block needs a picture");
    inPlaceLayer->visible = false;
    cells.push_back({layer, inPlaceLayer, layer->GetPosition(), layer->GetPosition()});
}

void SwapBlocks::Shuffle() {
    constexpr int exchanges = 100, mostTries = 50;
    const auto anyPlace = [this]() -> FloatPoint& { return cells[size_t(RandomBelow(int(cells.size())))].position; };
    for (int tries = 0; tries < mostTries && cells.size() > 1 && std::ranges::all_of(cells, &Cell::IsHome); ++tries)
        for (int i = 0; i < exchanges; ++i) std::swap(anyPlace(), anyPlace());
    for (const Cell& cell : cells) cell.layer->graphic->SetCenter(cell.position.x, cell.position.y);
}

// Hidden from the scene meanwhile, the block takes no clicks and is drawn above everything else.
static void StartGlide(SwapBlocks::Cell& cell, FloatPoint to) {
    const FloatPoint from = std::exchange(cell.position, to);
    cell.glides = true;
    cell.layer->visible = false;
    cell.layer->graphic->AddEffector(
        new graphic::MoveEffector({0, 1}, from.x, from.y, to.x, to.y, new graphic::modifiers::FullArc));
}

bool SwapBlocks::Click(const ispy::Layer* layer) {
    const auto cell = std::ranges::find(cells, layer, &Cell::layer);
    if (cell == cells.end() || cell->inPlace) return false;
    if (!selected) {
        Select(*cell);
        return false;
    }
    const bool swaps = selected != &*cell;
    if (swaps) {
        const FloatPoint vacated = selected->position;
        StartGlide(*selected, cell->position);
        StartGlide(*cell, vacated);
    }
    Deselect();
    return swaps;
}

void SwapBlocks::Select(Cell& cell) {
    selected = &cell;
    selectionParticles.AddCopy(selectionModel, cell.position.x, cell.position.y);
}

void SwapBlocks::Deselect() {
    selected = nullptr;
    selectionParticles.Stop();
}

bool SwapBlocks::Update(float seconds) {
    selectionParticles.Update(seconds);
    selectionParticles.RemoveFinished();
    for (Cell& cell : cells) {
        if (!cell.glides) continue;
        cell.layer->Update(seconds);
        cell.layer->visible = cell.layer->graphic->EffectorsFinished();
        cell.glides = !cell.layer->visible;
    }
    PlaceThoseAtHome();
    return std::exchange(newlyPlaced, false);
}

void SwapBlocks::PlaceThoseAtHome() {
    for (Cell& cell : cells) {
        if (cell.inPlace || cell.glides || !cell.IsHome()) continue;
        cell.inPlace = newlyPlaced = true;
        ispy::FadeLayer(*cell.inPlaceLayer, true, 0, 0.5f);
        ispy::FadeLayer(*cell.layer, false, 0, 0.5f);
    }
}

void SwapBlocks::Draw(Lumo::Graphics& graphics) const {
    for (const Cell& cell : cells)
        if (cell.glides) cell.layer->Draw(graphics);
    selectionParticles.Draw(graphics);
}

void SwapBlocks::ShowAssembled() {
    for (const Cell& cell : cells) {
        cell.inPlaceLayer->visible = true;
        cell.layer->visible = false;
    }
}

bool SwapBlocks::IsBlock(const ispy::Layer* layer) const { return std::ranges::count(cells, layer, &Cell::layer) > 0; }

bool SwapBlocks::IsAssembled() const { return std::ranges::all_of(cells, &Cell::inPlace); }

std::optional<std::pair<const SwapBlocks::Cell*, const SwapBlocks::Cell*>> SwapBlocks::FindGoodSwap() const {
    std::vector<const Cell*> astray;
    for (const Cell& cell : cells)
        if (!cell.IsHome()) astray.push_back(&cell);
    if (astray.empty()) return {};

    for (const Cell* a : astray)
        for (const Cell* b : astray)
            if (a->BelongsAt(b->position) && b->BelongsAt(a->position)) return {{b, a}};

    const Cell* any = astray[size_t(RandomBelow(int(astray.size())))];
    for (const Cell* other : astray)
        if (any->BelongsAt(other->position)) return {{other, any}};
    return {};
}
