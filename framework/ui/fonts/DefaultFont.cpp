#include "framework/ui/fonts/DefaultFont.h"

#include "framework/ui/fonts/SysFont.h"

namespace Lumo {

Ref<Font> DefaultFont(int points) { return MakeRef<SysFont>("Arial Unicode MS", points); }

}
