#include "game/search/boards/K7ISpyPairsBoard.h"

#include "game/boards/StepSeconds.h"
#include "game/boards/tips/TutorialSequence.h"
#include "game/search/tasks/K7TaskShowerBase.h"
#include "game/search/variants/K7PairsInterface.h"
#include "game/shell/BaseApp.h"

K7ISpyPairsBoard::K7ISpyPairsBoard(BaseApp& app, const std::string& storyFile) : K7ISpyBoard(app, storyFile) {
    XmlFile style("interface/tutorial.xml");
    for (HighlightParticles& highlight : highlights) highlight.Load(style.GetChild("particles_highlight"));
    if (!GetTutorial() || !XmlFile(storyFile).GetChild("Tutorial").GetBool("interactive")) return;
    step = Step::Waiting;
    tutorialSkip = CreateFourStateButton(cSkipTutorialId, this, GetTutorial()->skipButtonDesc);
}

K7PairsInterface& K7ISpyPairsBoard::GetPairs() const { return static_cast<K7PairsInterface&>(*play); }

// A first pair that is not on the list cannot be clicked, and so must not be insisted on.
void K7ISpyPairsBoard::StartPlay() {
    K7ISpyBoard::StartPlay();
    const std::list<ispy::TaskData>& tasks = taskPanel->GetTasks();
    const bool hasPair = !tasks.empty() && tasks.front().active && tasks.front().objects.size() >= 2;
    if (step == Step::Over || !hasPair || app.Profiles->GetCurrent().tipsOff) return EndTutorial();
    GetPairs().lessonPair.assign(tasks.front().objects.begin(), tasks.front().objects.begin() + 2);
    OfferOwnSkip(true);
}

// The frame has room for one skip button only.
void K7ISpyPairsBoard::OfferOwnSkip(bool own) {
    for (TutorialSequence* sequence : {GetTutorial(), GetHelp()})
        if (sequence) sequence->offerSkip = !own;
}

void K7ISpyPairsBoard::OnTutorialShown() {
    if (step != Step::Waiting) return;
    step = Step::Explaining;
    skipOffer.Offer(*tutorialSkip);
}

void K7ISpyPairsBoard::OnTutorialFinished() {
    if (step != Step::Explaining || GetTutorial()->GetFrameRect(0, 1).IsEmpty()) return EndTutorial();
    step = Step::Practising;
    for (int spot : {0, 1}) highlights[size_t(spot)].SetRect(GetTutorial()->GetFrameRect(0, spot));
}

void K7ISpyPairsBoard::EndTutorial() {
    step = Step::Over;
    GetPairs().lessonPair.clear();
    for (HighlightParticles& highlight : highlights) highlight.particles->Stop();
    skipOffer.Withdraw();
    OfferOwnSkip(false);
}

void K7ISpyPairsBoard::UpdatePartial(float steps) {
    K7ISpyBoard::UpdatePartial(steps);
    for (HighlightParticles& highlight : highlights) highlight.particles->Update(steps * cStepSeconds);
    if (std::ranges::any_of(GetPairs().lessonPair, &ispy::Object::found)) EndTutorial();
    if (step != Step::Over && IsTeaching() && tutorialSkip->parent)
        tutorialSkip->parent->BringToFront(tutorialSkip.get());
}

void K7ISpyPairsBoard::DrawGame(Lumo::Graphics& graphics) {
    K7ISpyBoard::DrawGame(graphics);
    for (const HighlightParticles& highlight : highlights) highlight.particles->Draw(graphics);
}

void K7ISpyPairsBoard::ButtonReleased(int id) {
    if (id != cSkipTutorialId || step == Step::Over) return K7ISpyBoard::ButtonReleased(id);
    EndTutorial();
    for (TutorialSequence* sequence : {GetTutorial(), GetHelp()})
        if (sequence) sequence->GoToLastFrame();
}
