#pragma once

namespace Lumo {

class LumoAppBase;

// Resources by name. The game loads its files by path, so this holds none.
class ResourceManager {
public:
    explicit ResourceManager(LumoAppBase*) {}
};

}
