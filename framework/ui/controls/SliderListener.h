#pragma once

namespace Lumo {

class SliderListener {
public:
    virtual ~SliderListener() = default;
    virtual void SliderValueChanged(int /*id*/, double /*value*/) {}
};

}
