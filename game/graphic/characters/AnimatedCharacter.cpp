#include "game/graphic/characters/AnimatedCharacter.h"

#include <algorithm>

#include "framework/app/xml/XmlFile.h"

AnimatedCharacter::AnimatedCharacter(const std::string& descriptionPath, float scale) : Character("", scale) {
    XmlFile file(descriptionPath);
    LoadStill(file.GetChild("Still").GetString("path"));
    for (XmlNode group = file.GetChild("Animations").GetChild("Group"); group.IsValid(); group.Next())
        groups.emplace_back(group);
}

void AnimatedCharacter::Update(float seconds) {
    Character::Update(seconds);
    if (!IsTalking()) return;
    for (auto& group : groups) group.Update(seconds);
}

void AnimatedCharacter::Draw(Lumo::Graphics& graphics) {
    const bool moves = std::any_of(groups.begin(), groups.end(), [](const auto& group) { return group.GetCurrent(); });
    if (!IsTalking() || !moves) return Character::Draw(graphics);
    for (const auto& group : groups) group.Draw(graphics);
}

void AnimatedCharacter::OnTransition(bool started) {
    if (started || !IsTalking()) return;
    FloatPoint corner = still->GetTopLeft();
    for (auto& group : groups) {
        group.SetPosition(corner.x, corner.y);
        group.StartTalk(talkTime);
    }
}
