#pragma once
#include <functional>

#include "framework/ui/controls/ButtonListener.h"
#include "framework/ui/controls/ButtonWidget.h"

// An amount as a bar between a minus and a plus button.
class SliderPlusMinus : public Lumo::Widget, public Lumo::ButtonListener {
public:
    // `canChange` is called before each step, with +1 or -1.
    SliderPlusMinus(int value, std::function<bool(int delta)> canChange);

    void Draw(Lumo::Graphics& graphics) override;
    void ButtonReleased(int id) override;

private:
    enum ButtonId { MinusId, PlusId };
    void AddButton(Lumo::ButtonWidget& button, const std::string& picture, int x);

    int value;
    std::function<bool(int delta)> canChange;
    Lumo::ButtonWidget minusButton{MinusId, this}, plusButton{PlusId, this};
    Lumo::Ref<Lumo::Image> bar;
};
