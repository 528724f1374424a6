#include "game/frame/CrossFadePairs.h"

#include <algorithm>
#include <ranges>

#include "game/graphic/XmlReaders.h"
#include "game/graphic/effectors/AlphaEffector.h"
#include "game/graphic/nodes/ImageGraphic.h"

static Lumo::Ref<graphic::Graphic> LoadPlacedPicture(const XmlNode& element, FloatPoint offset) {
    const auto picture = MakeImageGraphic(element.GetString("path"));
    const FloatPoint corner = AddPoints(ReadXmlFloatPair(element, "x", "y"), offset);
    picture->SetTopLeft(corner.x, corner.y);
    return picture;
}

void CrossFadePairs::Load(const std::string& key, const XmlNode& first, const XmlNode& second, FloatPoint offset) {
    Pair& pair = pairs[key] = {LoadPlacedPicture(first, offset), LoadPlacedPicture(second, offset)};
    pair.second->SetAlpha(0);
}

FloatPoint CrossFadePairs::GetPosition(const std::string& key) const {
    return pairs.contains(key) ? pairs.at(key).first->GetPosition() : FloatPoint{};
}

void CrossFadePairs::StartFade(const std::string& key) {
    if (!pairs.contains(key)) return;
    pairs[key].first->AddEffector(new graphic::AlphaEffector({0, 1}, 255, 0));
    pairs[key].second->AddEffector(new graphic::AlphaEffector({0, 1}, 0, 255));
}

bool CrossFadePairs::IsIdle() const {
    return std::ranges::all_of(std::views::values(pairs), [](const Pair& pair) {
        return pair.first->EffectorsFinished() && pair.second->EffectorsFinished();
    });
}

void CrossFadePairs::Update(float seconds) {
    for (auto& [key, pair] : pairs) {
        pair.first->Update(seconds);
        pair.second->Update(seconds);
    }
}

void CrossFadePairs::Draw(Lumo::Graphics& graphics) const {
    for (const auto& [key, pair] : pairs) pair.first->Draw(graphics);
    for (const auto& [key, pair] : pairs) pair.second->Draw(graphics);
}
