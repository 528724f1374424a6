#include "game/search/slots/ISpyObjectPics.h"

#include "framework/app/xml/XmlFile.h"
#include "game/graphic/XmlReaders.h"
#include "game/ispy/objects/Object.h"

ISpyObjectPics::ISpyObjectPics(XmlFile& interfaceFile) : ISpyObjectShower(interfaceFile) {
    const XmlNode contours = interfaceFile.GetChild("Contours");
    const Point slotSize = ReadXmlIntPair(interfaceFile.GetChild("NamesAnimation"), "w", "h");
    for (XmlNode place = contours.GetChild("pos"); place.IsValid(); place.Next()) {
        const auto picture = Lumo::MakeRef<ISpyObjectPicGraphic>(Point{slotSize.x * 4 / 5, slotSize.y * 4 / 5});
        if (contours.HasAttribute("color")) picture->SetColor(ReadColorAttribute(contours, "color"));
        picture->SetCenter(ReadFloatCoordinate(place, "x"), ReadFloatCoordinate(place, "y"));
        pics.push_back({picture});
    }
    UseSlots(int(pics.size()));
}

void ISpyObjectPics::SetContent(int slot, const ispy::TaskData* task) {
    ISpyObjectPic& pic = pics[size_t(slot)];
    pic.object = task && !task->objects.empty() ? task->objects.front() : nullptr;
    pic.picture->image = task ? task->GetPicture() : nullptr;
}
