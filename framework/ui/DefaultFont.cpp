#include "framework/ui/DefaultFont.h"

#include "framework/ui/SysFont.h"

namespace Lumo {

Ref<Font> DefaultFont(int points) {
    return MakeRef<SysFont>("Arial Unicode MS", points);
}

}
