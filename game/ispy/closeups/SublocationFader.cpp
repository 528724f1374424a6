#include "game/ispy/closeups/SublocationFader.h"

#include <utility>

#include "game/graphic/effectors/AlphaEffector.h"
#include "game/graphic/effectors/ColorizeEffector.h"

namespace ispy {

void SublocationFader::Start(Event end) {
    if (!IsIdle() || !backdrop) return;
    constexpr graphic::TimeWindow window{0, 1};
    const bool opens = end == Event::Opened;
    const Color shown = GetBackdropColor(), unseen(0, 0, 0, 0);
    coming = end;
    backdrop->SetEffector(new graphic::ColorizeEffector(window, opens ? unseen : shown, opens ? shown : unseen));
    picture->SetEffector(new graphic::AlphaEffector(window, opens ? 0 : 255, opens ? 255 : 0));
}

SublocationFader::Event SublocationFader::Update(float seconds) {
    if (IsIdle()) return Event::None;
    backdrop->UpdateEffectors(seconds);
    picture->UpdateEffectors(seconds);
    return backdrop->EffectorsFinished() && picture->EffectorsFinished() ? std::exchange(coming, Event::None)
                                                                         : Event::None;
}

void SublocationFader::Draw(Lumo::Graphics& graphics) {
    if (backdrop) backdrop->Draw(graphics);
    if (!IsIdle()) picture->Draw(graphics);
}

}
