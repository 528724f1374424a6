#include "game/frame/minigame/ClickPenalty.h"

#include "game/boards/BaseBoard.h"
#include "game/shell/BaseApp.h"

void ClickPenalty::Load(const XmlNode& element) {
    if (element.HasAttribute("particles"))
        particles =
            std::make_unique<ParticlesAutoStopWrapper>(element.GetString("particles"), element.GetFloat("stop"));
    delay = element.GetFloat("delay");
    limit = element.GetInt("cursor_count");
    sound = element.GetString("sound");
}

void ClickPenalty::OnWrongClick(int x, int y) {
    if (auto puff = CloneAutoStopParticles(particles.get())) {
        MoveParticlesTo(*puff, x, y);
        live.Add(std::move(puff));
    }
    app.Sounds->Play(sound);

    const bool isHasty = count > 0 && sinceLast < delay;
    count = isHasty ? count + 1 : 1;
    sinceLast = 0;
    if (!isHasty || count != limit) return;
    board.cursorFlight.Start();
    count = 0;
}

void ClickPenalty::Update(float seconds) {
    sinceLast += seconds;
    live.Update(seconds);
    std::erase_if(live.wrappers, [](const auto& puff) { return puff->IsFinished(); });
}
