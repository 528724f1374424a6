#include "game/minigames/swaps/blocks/K7SwapBoard.h"

#include "audio/AbstractSoundSystem.h"
#include "game/frame/hints/HintEffects.h"
#include "game/frame/minigame/K7ProgressHintButton.h"
#include "game/graphic/Numbers.h"
#include "game/ispy/Level.h"
#include "game/shell/BaseApp.h"

static constexpr const char* cFinisher = "Finisher";
static constexpr const char* cLightSound = "block_light_loop";
static constexpr float cBurnTime = 2;

K7SwapBoard::K7SwapBoard(BaseApp& app, const std::string& storyFile) : K7MinigameBoard(app, storyFile) {}

K7SwapBoard::~K7SwapBoard() = default;

void K7SwapBoard::LoadGame(XmlFile& game, XmlFile&) {
    blocks = std::make_unique<SwapBlocks>(game.GetChild("Swap"), *scene);
    clickOrder = std::make_unique<ClickOrder>(game.GetChild("ClickOrder"), *scene, *blocks);
    clickingHintTime = game.GetChild("ClickOrder").GetFloat("hint_time");
    scene->FindObjectFor(scene->path, cFinisher);  // reports now what would only be missed at the very end
}

void K7SwapBoard::OnDetached(Lumo::WidgetManager* oldManager) {
    app.Sounds->Stop(cLightSound);
    K7MinigameBoard::OnDetached(oldManager);
}

// Play.

void K7SwapBoard::MouseDown(int mouseX, int mouseY, int clickCode) {
    K7MinigameBoard::MouseDown(mouseX, mouseY, clickCode);
    if (solved) return;
    const ispy::Layer* layer = scene->LayerAt(mouseX, mouseY);
    if (stage == Stage::Swapping) ClickBlock(layer);
    else if (stage == Stage::Clicking) ClickButton(layer);
}

void K7SwapBoard::ClickBlock(const ispy::Layer* layer) {
    const bool wasSelected = blocks->GetSelected();
    if (blocks->Click(layer)) app.PlayEffectSound("block_swap");
    else if (!wasSelected && blocks->GetSelected()) app.PlayEffectSound("select");
}

void K7SwapBoard::ClickButton(const ispy::Layer* layer) {
    constexpr int mostSounding = 6;
    if (!clickOrder->Click(layer)) return;
    if (clickOrder->GetLitCount() <= mostSounding) app.PlayEffectSound("block_lit1");
    if (!clickOrder->GetNext()) EnterOrderDone();
}

void K7SwapBoard::UpdateGame(float seconds) {
    scene->Update(seconds);
    clickOrder->Update(seconds);
    if (!CanUseHint()) return;
    if (stage == Stage::Swapping) UpdateSwapping(seconds);
    else if (stage == Stage::Assembled && WaitForLights(seconds)) EnterClicking();
    else if (stage == Stage::OrderDone && (burnTimeLeft -= seconds) < 0) EnterFinal();
    else if (stage == Stage::Final && scene->flags.Evaluate("finished")) solved = true;
    UpdateHint(seconds);
}

void K7SwapBoard::UpdateSwapping(float seconds) {
    if (blocks->Update(seconds)) app.PlayEffectSound("block_inplace");
    if (blocks->IsAssembled()) EnterAssembled();
}

bool K7SwapBoard::WaitForLights(float seconds) {
    constexpr float longestDying = 10;  // whatever their files say
    if ((burnTimeLeft -= seconds) >= 0) return false;
    clickOrder->LetLightsDie();
    return clickOrder->IsDark() || burnTimeLeft < -longestDying;
}

void K7SwapBoard::DrawGame(Lumo::Graphics& graphics) {
    scene->Draw(graphics);
    stage == Stage::Swapping ? blocks->Draw(graphics) : clickOrder->Draw(graphics);
}

// Stages.

void K7SwapBoard::EnterAssembled() {
    stage = Stage::Assembled;
    burnTimeLeft = cBurnTime;
    app.PlayEffectSound("block_assembled");
    app.Sounds->SetLooping(cLightSound, true);
    app.PlayEffectSound(cLightSound);
    clickOrder->ShowButtons(true);
    clickOrder->LightAll();
}

void K7SwapBoard::EnterClicking() {
    stage = Stage::Clicking;
    hintButton->SetRechargeTime(clickingHintTime);
    FadeLightSound();
    clickOrder->ShowButtons(true);
    clickOrder->PutLightsOut();
    if (clickOrder->GetNext()) ShowEventClue("fire_all_stones");
    else EnterOrderDone();
}

void K7SwapBoard::EnterOrderDone() {
    stage = Stage::OrderDone;
    burnTimeLeft = cBurnTime;
}

void K7SwapBoard::EnterFinal() {
    stage = Stage::Final;
    app.PlayEffectSound("block_final");
    clickOrder->FadeOut();
    if (ispy::Object* finisher = scene->FindObject(cFinisher)) finisher->OnClick();
}

void K7SwapBoard::FadeLightSound() { FadeOutSound(*app.Sounds, cLightSound, 0.5f); }

bool K7SwapBoard::DebugKey(int key) {
    if (key != 'F') return K7MinigameBoard::DebugKey(key);
    blocks->ShowAssembled();
    FadeLightSound();
    EnterFinal();
    return true;
}

// Hints.

static Point ToHintTarget(FloatPoint place) { return {TruncateToInt(place.x), TruncateToInt(place.y)}; }

void K7SwapBoard::OnHintRequested(const std::string&) {
    constexpr int blockCircle = 90, buttonCircles = 2;
    if (stage == Stage::Clicking) {
        const graphic::Graphic& button = *clickOrder->GetNext()->layer->GetGraphic();
        StartHint().StartFlight(ToHintTarget(button.GetPosition()), buttonCircles, button.GetWidth(),
                                button.GetHeight());
    } else if (const auto swap = blocks->FindGoodSwap(); swap && stage == Stage::Swapping) {
        StartHint().StartFlightTo(ToHintTarget(swap->first->position), ToHintTarget(swap->second->position),
                                  blockCircle, blockCircle);
    }
}
