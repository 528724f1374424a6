#include "game/minigames/cards/tiles/K7Majong.h"

#include <algorithm>

#include "framework/app/diagnosis/TellProblem.h"
#include "framework/app/xml/XmlFile.h"
#include "game/frame/hints/HintEffects.h"
#include "game/graphic/effectors/SoundEffector.h"
#include "game/ispy/Level.h"
#include "game/minigames/cards/tiles/FieldReader.h"
#include "game/minigames/cards/tiles/RandomKinds.h"
#include "game/shell/BaseApp.h"

K7Majong::K7Majong(BaseApp& app, const std::string& storyFile) : K7MinigameBoard(app, storyFile) {}

K7Majong::~K7Majong() = default;

// Loading.

static void CheckDeal(majong::Field field, int kindCount, const XmlNode& element) {
    if (kindCount > 0 && !majong::AssignRandomKinds(field, kindCount))
        TellProblem(element, "no way was found to clear this heap; its shape or its given kinds prevent it");
}

void K7Majong::LoadGame(XmlFile& game, XmlFile&) {
    const XmlNode items = game.GetChild("Items");
    LoadParticles(items);
    const auto shadow = majong::ItemType::TakePicture(items, "shadow", *scene);
    for (XmlNode item = items.GetChild("Item"); item.IsValid(); item.Next())
        itemTypes.emplace_back(item, *scene, shadow);

    const majong::FieldReader reader(items, int(itemTypes.size()));
    for (XmlNode element = game.GetChild("Field"); element.IsValid(); element.Next()) {
        majong::Field read = reader.Read(element);
        if (read.IsEmpty()) continue;
        CheckDeal(read, int(itemTypes.size()), element);
        fields.push_back(std::move(read));
    }

    if (!itemTypes.empty() && !fields.empty()) return Deal();
    TellProblem(items, itemTypes.empty() ? "there is no \"Item\"" : "there is no \"Field\" to play");
    LeaveBrokenLevel();
}

static std::unique_ptr<ParticlesAutoStopWrapper> LoadHeapShow(const XmlNode& element) {
    constexpr float longest = 10;  // the game waits for it
    auto show = CreateAutoStopParticlesFromXml(element);
    show->stopTime = std::min(longest, show->stopTime);
    CenterParticlesOnScreen(*show);
    return show;
}

void K7Majong::LoadParticles(const XmlNode& items) {
    flyParticles = CreateParticlesFromXml(items, "fly");
    selectParticles = CreateParticlesFromXml(items, "select");
    finishParticles = LoadHeapShow(items.GetChild("Finish"));
    failParticles = LoadHeapShow(items.GetChild("Fail"));
}

// Heaps.

void K7Majong::Deal() {
    selected = nullptr;
    field = majong::Field(fields[fieldIndex]);
    majong::AssignRandomKinds(field, int(itemTypes.size()));
    field.UpdateLocks();
    noMovesTimer = 1;
    LaunchAll("mahjong_deal", [](auto& picture, auto& item, float start) { picture.FlyIn(item, start); });
}

void K7Majong::NextField() {
    if (fieldIndex + 1 < fields.size()) {
        ++fieldIndex;
        Deal();
    } else {
        solved = true;
    }
}

void K7Majong::Fail() {
    state = State::Failed;
    failParticles->Reset();
    LaunchAll("mahjong_nomoves", [](auto& picture, auto&, float start) { picture.Scatter(start); });
    selected = nullptr;
    field = {};
    ShowEventClue("mahjong_failed");
}

// Replaces whatever is still flying, so that no picture outlives the tile that it stands for.
void K7Majong::LaunchAll(const char* sound, const Flight& fly) {
    flying.clear();
    busy = true;
    autoPlay = false;
    float layerStart = 0;
    for (const majong::Layer& layer : field.layers) {
        int count = 0;
        for (const auto& item : layer.GetItems()) fly(Launch(*item), *item, layerStart + 0.01f * float(count++));
        layerStart += 0.2f;
    }
    flying.front()->AddEffector(new graphic::SoundEffector({0.01f, 0.5f}, sound));
}

majong::ItemAnim& K7Majong::Launch(const majong::Item& item) {
    return *flying.emplace_back(new majong::ItemAnim(itemTypes[size_t(item.kind)].GetFace(), item));
}

// Moves.

void K7Majong::MouseDown(int mouseX, int mouseY, int clickCode) {
    K7MinigameBoard::MouseDown(mouseX, mouseY, clickCode);
    const majong::Item* hit = busy || solved ? nullptr : field.FreeItemAt(mouseX, mouseY);
    if (!hit) return;
    if (!selected) return Select(*hit);
    if (hit != selected && hit->kind == selected->kind) {
        app.PlayEffectSound("mahjong_match");
        TakePair({selected, hit}, flyParticles.get(), 1);
    }
    selected = nullptr;
}

void K7Majong::Select(const majong::Item& item) {
    app.PlayEffectSound("mahjong_sel");
    selected = &item;
    MoveParticlesTo(*selectParticles, item.GetCenter().x, item.GetCenter().y);
    selectParticles->Reset();
}

void K7Majong::TakePair(const majong::Field::Pair& pair, const ParticlesWrapper* trail, float secondsToMoveTest) {
    for (const majong::Item* item : {pair.first, pair.second}) Launch(*item).FlyAway(trail);
    selected = nullptr;
    field.RemovePair(pair);
    noMovesTimer = secondsToMoveTest;
}

void K7Majong::OnHintRequested(const std::string&) {
    constexpr int circleSize = 90;
    if (IsHintShown()) return;
    const auto pair = field.FindPair(selected);
    if (!pair) {
        noMovesTimer = 0.1f;
        return;
    }
    StartHint().StartFlightTo(pair->second->GetCenter(), pair->first->GetCenter(), circleSize, circleSize);
}

bool K7Majong::DebugKey(int key) {
    if (fields.empty() || itemTypes.empty()) return K7MinigameBoard::DebugKey(key);
    switch (key) {
    case 'R': Deal(); return true;
    case 'N': NextField(); return true;
    case 'S': autoPlay |= !busy && flying.empty(); return true;
    default: return K7MinigameBoard::DebugKey(key);
    }
}

// Time.

void K7Majong::UpdateGame(float seconds) {
    if (const auto pair = autoPlay ? field.FindPair() : std::nullopt) TakePair(*pair, nullptr, 2);
    if (ParticlesWrapper* show = GetShow(); show && (solved ? IsUnblocked() : CanUseHint())) show->Update(seconds);
    if (!CanUseHint()) return;
    scene->Update(seconds);
    for (const auto& picture : flying) picture->Update(seconds);
    std::erase_if(flying, [](const auto& picture) { return picture->IsOver(); });
    if (!solved) UpdateState();
    if (flying.empty()) busy = false;
    if (!solved) UpdateMoveTest(seconds);
    UpdateHint(seconds);
    if (selected) selectParticles->Update(seconds);
}

void K7Majong::UpdateState() {
    switch (state) {
    case State::Playing:
        if (!field.IsEmpty() || !flying.empty()) return;
        app.PlayEffectSound("mahjong_fin");
        finishParticles->Reset();
        state = State::Cleared;
        return;
    case State::Cleared:
        if (!finishParticles->IsStopped()) return;
        state = State::AfterCleared;
        return NextField();
    case State::Failed:
        if (!failParticles->IsStopped() || !flying.empty()) return;
        state = State::AfterFailed;
        return Deal();
    case State::AfterCleared:
    case State::AfterFailed:
        if (GetShow()->IsFinished()) state = State::Playing;
    }
}

void K7Majong::UpdateMoveTest(float seconds) {
    if (noMovesTimer <= 0) return;
    noMovesTimer -= seconds;
    if (noMovesTimer <= 0 && !field.IsEmpty() && !field.FindPair()) Fail();
}

ParticlesAutoStopWrapper* K7Majong::GetShow() const {
    if (state == State::Playing) return nullptr;
    return (state == State::Cleared || state == State::AfterCleared ? finishParticles : failParticles).get();
}

// Drawing.

void K7Majong::DrawGame(Lumo::Graphics& graphics) {
    scene->Draw(graphics);
    for (const majong::Layer& layer : field.layers) DrawLayer(layer, graphics);
    for (const auto& picture : flying) picture->Draw(graphics);
    if (selected) selectParticles->Draw(graphics);
    if (const ParticlesWrapper* show = GetShow()) show->Draw(graphics);
}

void K7Majong::DrawLayer(const majong::Layer& layer, Lumo::Graphics& graphics) const {
    const auto forEachLying = [&](auto draw) {
        for (const auto& item : layer.GetItems())
            if (!item->animating) draw(itemTypes[size_t(item->kind)], *item);
    };
    forEachLying([&](auto& type, auto& item) { type.DrawShadow(graphics, item); });
    forEachLying([&](auto& type, auto& item) { type.DrawItemDepth(graphics, item, &item == selected); });
    forEachLying([&](auto& type, auto& item) { type.DrawItemFace(graphics, item, &item == selected); });
}
