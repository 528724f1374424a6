#pragma once
#include "game/search/slots/ISpyObjectShower.h"
#include "game/search/slots/InterfaceNames.h"

// Slots that name their tasks.
class ISpyNames : public ISpyObjectShower, public InterfaceNames {
public:
    ISpyNames(XmlFile& interfaceFile, const Fonts::Entry& style)
        : ISpyObjectShower(interfaceFile), InterfaceNames(interfaceFile, style) {
        UseSlots(GetLabelCount());
    }

private:
    void SetContent(int slot, const ispy::TaskData* task) override {
        SetSlotText(slot, task ? task->GetCountedName() : "");
    }
    graphic::Graphic& GetContent(int slot) override { return GetLabel(slot); }
};
