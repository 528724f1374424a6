#include "game/minigames/match3/elements/Match3ElementFactory.h"

#include <algorithm>
#include <numeric>
#include <set>

#include "framework/app/basics/Helpers.h"

namespace GameMatch3 {

void Match3ElementFactory::Load(XmlFile& file, const std::string& weight) {
    for (XmlNode node = file.GetChild("Element"); node.IsValid(); node.Next())
        if (const std::string type = node.GetString("type"); !type.empty())
            AddType(type, node.GetFloat(node.HasAttribute(weight) ? weight : "coeff"));
}

void Match3ElementFactory::AddType(const std::string& type, float weight) {
    types.push_back(type);
    weights.push_back(weight > 0 ? weight : 0);
}

size_t Match3ElementFactory::IndexOfElementType(const Match3Element& element) const {
    const auto found = std::ranges::find(types, element.type);
    return found == types.end() ? 0 : size_t(found - types.begin());
}

float Match3ElementFactory::TotalWeight() const { return std::accumulate(weights.begin(), weights.end(), 0.0f); }

bool Match3ElementFactory::Makes(std::string_view type) const {
    for (size_t index = 0; index < types.size(); ++index)
        if (types[index] == type && weights[index] > 0) return true;
    return false;
}

bool Match3ElementFactory::HasChoice() const {
    std::set<std::string_view> made;
    for (const std::string& type : types)
        if (Makes(type)) made.insert(type);
    return made.size() > 1;
}

std::string_view Match3ElementFactory::PickType() const {
    if (types.empty()) return "";
    const float drawn = Rand(TotalWeight());
    size_t index = 0;
    for (float sum = weights[0]; sum <= drawn && index + 1 < types.size();) sum += weights[++index];
    return types[index];
}

std::unique_ptr<Match3Element> Match3ElementFactory::Create(std::string_view type) const {
    return type.empty() ? nullptr : std::make_unique<Match3Element>(std::string(type), images);
}

}
