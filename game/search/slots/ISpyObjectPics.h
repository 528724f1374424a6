#pragma once
#include "game/search/slots/ISpyObjectPicGraphic.h"
#include "game/search/slots/ISpyObjectShower.h"

namespace ispy {
class Object;
}

// Slots that show the next object of their tasks, each centred on a "pos" of "Contours".
class ISpyObjectPics : public ISpyObjectShower {
public:
    explicit ISpyObjectPics(XmlFile& interfaceFile);

    const ispy::Object* GetObject(int slot) const { return pics[size_t(slot)].object; }  // null while it shows none

private:
    struct ISpyObjectPic {
        Lumo::Ref<ISpyObjectPicGraphic> picture;
        const ispy::Object* object = nullptr;
    };

    void SetContent(int slot, const ispy::TaskData* task) override;
    graphic::Graphic& GetContent(int slot) override { return *pics[size_t(slot)].picture; }

    std::vector<ISpyObjectPic> pics;
};
