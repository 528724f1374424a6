#include "game/search/dog/DogAnimation.h"

#include "game/graphic/XmlReaders.h"
#include "game/graphic/effectors/AlphaEffector.h"
#include "game/graphic/pictures/AppImage.h"

DogAnimation::DogAnimation(const XmlNode& element)
    : picture(new graphic::AnimatedImageGraphic),
      foundColor(element.HasAttribute("color") ? ReadColorAttribute(element, "color") : Color::White),
      appearAfter(element.GetFloat("appear_after")),
      appearTime(element.GetFloat("appear_time")) {
    for (XmlNode frame = element.GetChild("Image"); frame.IsValid(); frame.Next())
        picture->AddFrame(LoadAppImageDefault(frame.GetString("path")));
    picture->SetTopLeft(ReadFloatCoordinate(element, "x"), ReadFloatCoordinate(element, "y"));
    picture->SetFps(element.GetFloat("fps"));
    picture->Stop();
}

void DogAnimation::Step(float seconds) {
    if (state == State::Hidden && (waited += seconds) > appearAfter) {
        state = State::Appearing;
        if (appearTime > 0) picture->AddEffector(new graphic::AlphaEffector({0, appearTime}, 0, 255));
    } else if (state == State::Appearing && picture->EffectorsFinished()) {
        state = State::Idle;
        picture->Play();
    }
    picture->Update(seconds);
}

void DogAnimation::Draw(Lumo::Graphics& graphics) const {
    if (state != State::Hidden) picture->Draw(graphics);
}

void DogAnimation::ShowFound() {
    picture->ClearEffectors();
    picture->SetColor(foundColor);
}
