#pragma once
#include "game/search/hints/BasicHint.h"

class AreaHintEffect;

namespace ispy {

// Darkens all but an area that holds its target, for as long as the board's veil lasts. No board of this game uses it;
// the hint "ShowArea" is K7AreaHint.
class AreaHint : public BasicHint {
public:
    AreaHint(Interface& play, Object& target);  // one with a layer
    ~AreaHint() override;

    void Update(float seconds) override;

private:
    AreaHintEffect& veil;
};

}
