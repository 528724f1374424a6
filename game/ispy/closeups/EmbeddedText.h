#pragma once
#include "game/graphic/text/ScaledMultilineImageText.h"
#include "game/ispy/closeups/EmbeddedISpy.h"

namespace ispy {

// A close-up with writing on it, such as a letter.
class EmbeddedText : public EmbeddedISpy {
public:
    EmbeddedText(const std::string& id, Object* gate, Level& home, const XmlNode& node);

    void DrawCloseUp(Lumo::Graphics& graphics) override;

private:
    void AddCaption(const XmlNode& node);

    std::vector<Lumo::Ref<graphic::ScaledMultilineImageText>> texts;
};

}
