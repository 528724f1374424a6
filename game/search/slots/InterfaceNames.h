#pragma once
#include <vector>

#include "framework/app/xml/XmlFile.h"
#include "game/graphic/XmlReaders.h"
#include "game/graphic/text/NonScaledText.h"
#include "game/shell/texts/Fonts.h"

// The labels of a panel of words, one centred on each "pos" of "Names".
class InterfaceNames {
public:
    InterfaceNames(XmlFile& interfaceFile, const Fonts::Entry& style) {
        const XmlNode names = interfaceFile.GetChild("Names");
        for (XmlNode place = names.GetChild("pos"); place.IsValid(); place.Next()) {
            const auto& label = labels.emplace_back(new graphic::NonScaledText(style.font));
            label->SetColor(names.HasAttribute("color") ? ReadColorAttribute(names, "color") : style.color);
            label->SetCenter(ReadFloatCoordinate(place, "x"), ReadFloatCoordinate(place, "y"));
        }
    }

    int GetLabelCount() const { return int(labels.size()); }
    graphic::Graphic& GetLabel(int slot) const { return *labels[size_t(slot)]; }
    void SetSlotText(int slot, const std::string& text) { GetLabel(slot).SetText(text); }

private:
    std::vector<Lumo::Ref<graphic::Graphic>> labels;
};
