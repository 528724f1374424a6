#include "game/search/hands/Inventory.h"

#include "game/ispy/Level.h"

namespace ispy {

void Inventory::InitFromLevel(const Level& level) {
    for (Object* object : level.objects) {
        if (!object->inventory) continue;
        if (object->inventory->present) object->SetStateLayerVisible(false);
        if (object->inventory->show) AddInitialItem(*object);
        else if (object->inventory->present) AddObject(*object);
    }
}

}
