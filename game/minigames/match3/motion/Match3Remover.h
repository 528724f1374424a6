#pragma once
#include <vector>

#include "game/minigames/match3/Match3Handler.h"
#include "game/minigames/match3/elements/Match3Element.h"

namespace GameMatch3 {

// Lets matched elements fade where they lie. Their cells stay blocked until they are gone.
class Match3Remover {
public:
    Match3Remover(Match3Handler& handler, float duration) : handler(handler), duration(duration) {}
    virtual ~Match3Remover() = default;

    void Remove(std::unique_ptr<Match3Element> element);
    void Update(float seconds);
    void Draw(Lumo::Graphics& graphics) const;

    bool IsIdle() const { return holders.empty(); }
    bool IsBeingRemoved(Point cell) const;
    bool HasRemovalBelow(Point cell) const;  // or in that cell

protected:
    struct ElementHolder {
        std::unique_ptr<Match3Element> element;
        Lumo::Ref<graphic::Graphic> flight;  // until it arrives
        float elapsed = 0;
    };

    // A copy that flies off meanwhile, and keeps the cell blocked for as long as its effectors run.
    virtual Lumo::Ref<graphic::Graphic> CreateFlight(const Match3Element&) const { return nullptr; }

    Match3Handler& handler;
    float duration;

private:
    void Advance(ElementHolder& holder, float seconds);
    bool IsFinished(const ElementHolder& holder) const { return holder.elapsed >= duration && !holder.flight; }

    std::vector<ElementHolder> holders;
};

}
