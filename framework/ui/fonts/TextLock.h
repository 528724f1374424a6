#pragma once
#include "framework/app/basics/CritSectLock.h"

namespace Lumo {

// Whoever draws text or changes pictures of characters holds it: all threads share them.
inline CritSectLock& TextLock() {
    static CritSectLock& lock = *new CritSectLock;  // never destroyed: text may be drawn while the program ends
    return lock;
}

}
