#pragma once
#include "game/graphic/text/TextGraphic.h"

namespace graphic {

// One line of text written anew at every draw; scale and angle don't count.
class NonScaledText : public TextGraphic {
public:
    explicit NonScaledText(const Lumo::Ref<Lumo::Font>& font);

    void SetText(const std::string& newText) override;
    void Draw(Lumo::Graphics& graphics) override;
};

}
