#include "game/boards/talk/Characters.h"

#include <algorithm>
#include <utility>

#include "framework/app/basics/TextUtils.h"
#include "framework/app/diagnosis/TellProblem.h"
#include "framework/app/xml/XmlFile.h"
#include "game/boards/talk/BoxStyle.h"
#include "game/graphic/Numbers.h"
#include "game/graphic/XmlReaders.h"
#include "game/graphic/characters/AnimatedCharacter.h"
#include "game/graphic/particles/ParticlesAutoStopWrapper.h"

namespace {

constexpr int cMostCharacters = 255;

// The map of all people leads from a name to a picture, and back.
std::string LookUpPerson(XmlFile& map, const char* known, const std::string& value, const char* wanted) {
    for (XmlNode person = map.GetChild("Character"); person.IsValid(); person.Next())
        if (person.GetString(known) == value) return person.GetString(wanted);
    return "";
}

std::unique_ptr<BaseCharacter> LoadCharacter(const XmlNode& element, XmlFile& map) {
    std::string name = element.GetString("name"), path = element.GetString("path");
    if (element.HasAttribute("name")) path = LookUpPerson(map, "name", name, "pic_path");
    else name = LookUpPerson(map, "pic_path", path, "name");
    if (path.empty()) TellProblem(element, "there is no picture of \"" + name + "\"");

    std::unique_ptr<BaseCharacter> character;
    if (path.find(".xml") != std::string::npos) character = std::make_unique<AnimatedCharacter>(path, 1);
    else character = std::make_unique<Character>(path, 1);
    character->SetName(Utf8ToWide(name));
    const float shift = ReadFloatCoordinate(element, "shift");
    character->shownPos = AddPoints(ReadXmlFloatPair(element, "x", "y"), character->GetPivot());
    character->hiddenPos = AddPoints(character->shownPos, {shift, AbsF(shift) / 2});
    return character;
}

}

Characters::Characters(const XmlNode& element, CharactersHandler* handler) : handler(handler) {
    if (!element.IsValid()) return;
    XmlFile globals("globals.xml"), map("languages/eng_characters_map.xml");
    const XmlNode look = globals.GetChild("Dialog");
    backgroundColor = ReadColorAttribute(look.GetChild("background"), "color");
    blurCoef = look.GetChild("blur").GetInt("coef");
    blurDark = std::min(look.GetChild("blur").GetInt("dark"), 255);
    const XmlNode walk = element.HasAttribute("time") ? element : look.GetChild("character_walk");

    XmlNode person = element.GetChild("character");
    for (; person.IsValid() && GetCount() < cMostCharacters; person.Next()) {
        BaseCharacter& character = *cast.emplace_back(LoadCharacter(person, map));
        character.appearTime = LimitWait(walk.GetFloat("time"));
        character.activateTime = LimitWait(look.GetChild("time").GetFloat("range"));
        character.inactiveScaleX = look.GetChild("x_scale").GetFloat("range");
        character.inactiveScaleY = look.GetChild("y_scale").GetFloat("range");
        character.inactiveColor = ReadColorAttribute(look.GetChild("char"), "color");
    }
    if (person.IsValid()) TellProblem(person, "the cast is full; the rest is left out");
}

Characters::~Characters() = default;

void Characters::Update(float seconds) {
    const bool appearing = AnyAppearing(), leaving = AnyLeaving();
    for (const auto& character : cast) character->Update(seconds);
    if (swapParticles) swapParticles->Update(seconds);
    if (swapParticles && swapParticles->IsFinished()) swapParticles.reset();
    if (AnyBusy() || !handler) return;
    if (appearing) handler->OnAppeared();
    else if (leaving) handler->OnLeft();
    if (std::exchange(speakerChanged, false)) handler->OnSpeakerChanged(activeIndex);
}

void Characters::Draw(Lumo::Graphics& graphics) {
    for (const auto& character : cast) character->Draw(graphics);
    if (swapParticles) swapParticles->Draw(graphics);
}

// Who is who.

int Characters::IndexOf(const std::wstring& name) const {
    return int(std::ranges::find(cast, name, &BaseCharacter::name) - cast.begin());
}

bool Characters::IsOnLeft(const std::wstring& name) const {
    const BaseCharacter* character = Get(IndexOf(name));
    return character && character->shownPos.x <= 400;
}

BaseCharacter* Characters::Get(int index) const {
    return index >= 0 && index < GetCount() ? cast[index].get() : nullptr;
}

// Moves.

void Characters::ResetAll() {
    hiding = false;
    activeIndex = -1;
    for (const auto& character : cast) {
        character->FinishTransition();
        character->Reset();
        character->active = false;
    }
}

void Characters::SetActiveHideNear(int index) {
    BaseCharacter* speaker = Get(index);
    if (!speaker) return;
    for (const auto& character : cast) {
        if (character.get() == speaker) character->Appear();
        else if (AbsF(character->shownPos.x - speaker->shownPos.x) < 100) character->Leave();
        else if (!character->IsInactiveColour()) character->Deactivate();
    }
    SetActiveIndex(index);
}

void Characters::SetActive(int index) {
    if (index == activeIndex || !Get(index)) return;
    speakerChanged = true;
    for (const auto& character : cast) character.get() == Get(index) ? character->Activate() : character->Deactivate();
    SetActiveIndex(index);
}

void Characters::SetActiveIndex(int index) {
    if (!Get(index)) return;
    if (GetActive()) GetActive()->active = false;
    activeIndex = index;
    GetActive()->active = true;
}

void Characters::SwapActive(float seconds, const std::string& particleFile, int index) {
    if (!GetActive() || !Get(index)) return;
    seconds = LimitWait(seconds);
    GetActive()->ShowNow();
    GetActive()->FadeOut(seconds);
    SetActiveIndex(index);
    GetActive()->ShowNow();
    GetActive()->FadeIn(seconds);
    if (particleFile.empty()) return;
    swapParticles = std::make_unique<ParticlesAutoStopWrapper>(particleFile, seconds);
    swapParticles->MoveTo(GetActive()->shownPos.x, GetActive()->shownPos.y);
}

void Characters::DimAll() {
    for (const auto& character : cast)
        if (!character->IsInactiveColour()) character->Deactivate();
}

void Characters::HideOthers(int index) {
    for (const auto& character : cast)
        if (character.get() != Get(index)) character->Leave();
}

void Characters::HideAll() {
    hiding = true;
    for (const auto& character : cast) character->Leave();
}

void Characters::FinishMoves() {
    const bool appearing = AnyAppearing(), leaving = AnyLeaving();
    for (const auto& character : cast) character->FinishTransition();
    if (handler && appearing) handler->OnAppeared();
    if (handler && leaving) handler->OnLeft();
}

bool Characters::AnyBusy() const { return !std::ranges::all_of(cast, &BaseCharacter::IsIdle); }

bool Characters::AnyAppearing() const { return std::ranges::any_of(cast, &BaseCharacter::IsAppearing); }

bool Characters::AnyLeaving() const { return std::ranges::any_of(cast, &BaseCharacter::IsLeaving); }
