#pragma once
#include <vector>

#include "game/minigames/match3/elements/Match3Element.h"

namespace GameMatch3 {

// Makes elements, and draws their types by weight.
class Match3ElementFactory {
public:
    explicit Match3ElementFactory(const Match3Drawer& images) : images(images) {}

    void Load(XmlFile& file, const std::string& weight);  // the attribute that counts; "coeff" stands in for it
    void AddType(const std::string& type, float weight);

    const std::vector<std::string>& GetTypes() const { return types; }
    size_t IndexOfElementType(const Match3Element& element) const;  // 0 for a stranger
    bool Makes(std::string_view type) const;                        // whether it may be drawn
    bool HasChoice() const;                                         // between two elements or more

    std::string_view PickType() const;                                   // "" without types
    std::unique_ptr<Match3Element> Create(std::string_view type) const;  // null for ""

private:
    float TotalWeight() const;

    const Match3Drawer& images;
    std::vector<std::string> types;
    std::vector<float> weights;
};

}
