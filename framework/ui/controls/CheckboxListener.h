#pragma once

namespace Lumo {

class CheckboxListener {
public:
    virtual ~CheckboxListener() = default;
    virtual void CheckboxToggled(int id, bool checked) = 0;
};

}
