#include "game/minigames/match3/motion/Match3Remover.h"

#include <algorithm>

#include "game/graphic/Numbers.h"
#include "game/graphic/effectors/Modifiers.h"

namespace GameMatch3 {

void Match3Remover::Remove(std::unique_ptr<Match3Element> element) {
    if (KeyPiece* piece = element->GetKeyPiece()) {
        element->SetKeyPiece(nullptr);
        handler.OnKeyPieceReleased(*piece);
    }
    const Lumo::Ref<graphic::Graphic> flight = CreateFlight(*element);
    holders.push_back({std::move(element), flight});
}

void Match3Remover::Update(float seconds) {
    for (ElementHolder& holder : holders) Advance(holder, seconds);
    if (std::erase_if(holders, [this](const ElementHolder& holder) { return IsFinished(holder); }) > 0)
        handler.OnRemovalFinished();
}

void Match3Remover::Advance(ElementHolder& holder, float seconds) {
    holder.elapsed += seconds;
    holder.element->Update(seconds);
    const float faded = graphic::modifiers::SinExpand().Apply(NormalizeInRange({0, duration}, holder.elapsed));
    holder.element->SetAlpha(255 - int(255 * faded));

    if (!holder.flight) return;
    holder.flight->Update(seconds);
    if (!holder.flight->EffectorsFinished()) return;
    holder.flight = nullptr;
    handler.OnTypeRemoved(holder.element->type);
}

void Match3Remover::Draw(Lumo::Graphics& graphics) const {
    for (const ElementHolder& holder : holders) {
        holder.element->Draw(graphics);
        if (holder.flight) holder.flight->Draw(graphics);
    }
}

bool Match3Remover::IsBeingRemoved(Point cell) const {
    return std::ranges::any_of(holders, [&](const ElementHolder& holder) { return holder.element->cell == cell; });
}

bool Match3Remover::HasRemovalBelow(Point cell) const {
    return std::ranges::any_of(holders, [&](const ElementHolder& holder) {
        return holder.element->cell.x == cell.x && holder.element->cell.y >= cell.y;
    });
}

}
