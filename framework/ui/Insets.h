#pragma once

namespace Lumo {

struct Insets {
    int left = 0;
    int top = 0;
    int right = 0;
    int bottom = 0;
};

}
