#pragma once
#include <vector>

#include "game/minigames/match3/elements/Match3Element.h"

namespace GameMatch3 {

// Makes elements, and picks their types at random, by weight.
class Match3ElementFactory {
public:
    explicit Match3ElementFactory(const Match3Drawer& images) : images(images) {}

    void Load(XmlFile& file, const std::string& weight);  // the attribute to read; "coeff" where it is missing
    void AddType(const std::string& type, float weight);

    const std::vector<std::string>& GetTypes() const { return types; }
    size_t IndexOfElementType(const Match3Element& element) const;  // 0 for an unknown type
    bool Makes(std::string_view type) const;                        // whether it may be picked
    bool HasChoice() const;                                         // between two types or more

    std::string_view PickType() const;                                   // "" without types
    std::unique_ptr<Match3Element> Create(std::string_view type) const;  // null for ""

private:
    float TotalWeight() const;

    const Match3Drawer& images;
    std::vector<std::string> types;
    std::vector<float> weights;
};

}
