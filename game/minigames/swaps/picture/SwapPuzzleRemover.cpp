#include "game/minigames/swaps/picture/SwapPuzzleRemover.h"

#include <numbers>

#include "game/graphic/Numbers.h"
#include "game/graphic/effectors/Modifiers.h"
#include "game/graphic/pictures/Colorized.h"

void SwapPuzzleRemover::Update(float seconds) {
    std::erase_if(fades, [this](const Fade& fade) { return fade.elapsed >= fadeTime; });
    for (Fade& fade : fades) fade.elapsed += seconds;
}

void SwapPuzzleRemover::Draw(Lumo::Graphics& graphics) const {
    for (const Fade& fade : fades) {
        const float gone =
            CosInterpolate(NormalizeInRange({0, fadeTime}, fade.elapsed), 0, std::numbers::pi_v<float> / 2);
        const graphic::Colorized faded(graphics, {255, 255, 255, 255 - TruncateToInt(255 * gone)});
        drawer.DrawTile(graphics, *fade.tile);
    }
}
