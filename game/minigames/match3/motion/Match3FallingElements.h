#pragma once
#include "audio/AbstractSoundSystem.h"
#include "game/minigames/match3/Match3Handler.h"
#include "game/minigames/match3/elements/Match3GridDrawer.h"
#include "game/minigames/match3/elements/Match3Selection.h"
#include "game/minigames/match3/motion/Match3Remover.h"

namespace GameMatch3 {

// The elements that are on their way down, column by column. The rows above the grid are negative, and free.
class Match3FallingElements {
public:
    struct Physics {
        static Physics Read(const XmlNode& node);
        bool Moves() const { return maxSpeed > 0 && (initialSpeed > 0 || acceleration > 0); }

        float startY = 0, initialSpeed = 0, maxSpeed = 0, acceleration = 0;
    };
    struct Match3FallingElementHolder {
        std::unique_ptr<Match3Element> element;
        float y = 0;  // the top of a cell that would hold it
        float speed = 0, delay = 0;
    };
    using Column = std::vector<Match3FallingElementHolder>;  // the lowest first

    Match3FallingElements(const Physics& physics, Match3Grid& grid, const Match3GridDrawer& cells,
                          Match3Selection& selection, const Match3Swapper& swapper, const Match3Remover& remover,
                          AbstractSoundSystem& sounds, Match3Handler& handler);

    void StartFall(Point cell);  // if the cell below is free
    void SetDelays();            // those of a column set off one after the other
    void AddNew(int column, std::unique_ptr<Match3Element> element);
    std::vector<std::unique_ptr<Match3Element>> TakeAll();

    void Update(float seconds);
    void Draw(Lumo::Graphics& graphics) const;

    bool IsEmpty() const;
    bool IsFree(Point cell) const;  // nothing lies in it, is swapped there or fades there
    const Column& GetColumn(int column) const { return columns[size_t(column)]; }

    const Physics physics;

private:
    bool UpdateColumn(int column, float seconds);  // whether anything has landed
    void Advance(Match3FallingElementHolder& holder, float seconds) const;
    void Land(std::unique_ptr<Match3Element> element, Point cell);
    void Space(int column);
    int RowAt(float y) const;

    Match3Grid& grid;
    const Match3GridDrawer& cells;
    Match3Selection& selection;
    const Match3Swapper& swapper;
    const Match3Remover& remover;
    AbstractSoundSystem& sounds;
    Match3Handler& handler;
    std::vector<Column> columns;
};

}
