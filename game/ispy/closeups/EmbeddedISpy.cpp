#include "game/ispy/closeups/EmbeddedISpy.h"

#include <ranges>
#include <utility>

#include "game/ispy/SceneHost.h"
#include "game/ispy/SceneServices.h"
#include "game/ispy/actions/play/SublocationAction.h"

namespace ispy {

EmbeddedISpy::EmbeddedISpy(const std::string& id, Object* gate, Level& home, const XmlNode& node)
    : SubLocationBase(id, gate, node),
      home(home),
      noFade(node.GetBool("no_fade")),
      skip(node.GetBool("skip")),
      skipTime(node.GetFloat("skip_time")) {
    path = home.path;
    background.clickActions.push_back(modal ? std::make_unique<Action>()
                                            : std::make_unique<SublocationAction>(id, false));
    background.clickActions.back()->owner = &background;
    Borrow(node);
    ReadActions(node.GetChild("StartActions"), levelObject, levelObject.clickActions);
    ReadActions(node.GetChild("OnSkip"), background, skipActions);
    ReadActions(node.GetChild("OpenActions"), levelObject, openActions);
}

void EmbeddedISpy::WarnOfMissing(const std::string& kind, const XmlNode& node) const {
    SceneServices::Current()->WarnInLog(kind + " " + node.GetString("name") + " not found for sublocation " + id);
}

void EmbeddedISpy::Borrow(const XmlNode& node) {
    for (XmlNode child = node.GetChild("Layer"); child.IsValid(); child.Next()) {
        if (Layer* layer = home.RequireLayer(child, "name")) drawOrder.push_back(home.TakeLayer(*layer));
        else WarnOfMissing("Layer", child);
    }
    for (XmlNode child = node.GetChild("Object"); child.IsValid(); child.Next()) {
        if (Object* object = home.RequireObject(child, "name")) {
            objects.push_back(object);
            object->level = this;
            object->subLocation = id;
        } else {
            WarnOfMissing("Object", child);
        }
    }
}

void EmbeddedISpy::Prepare(SceneHost* player) {
    host = player;
    if (!parent) flags.Assign(home.flags);
    Start();
}

void EmbeddedISpy::Release() {
    objects.clear();
    openActions.clear();
    skipActions.clear();
}

// Opening and closing.

void EmbeddedISpy::Show(SceneHost& player, bool open) {
    host = &player;
    const auto mustWait = [this] { return (parent && host->level != this) || !fader->IsIdle(); };
    if (open != bool(parent) && !mustWait()) host->LandDragged();
    if (mustWait()) wantedOpen = open;
    else if (open && !parent && host->level) Open();
    else if (!open && parent) Close();
}

void EmbeddedISpy::Open() {
    fader->CaptureOpen(*host->level, *this);
    parent = std::exchange(host->level, this);
    flags.Assign(parent->flags);
    noFade ? OnOpened() : fader->StartOpen();
}

void EmbeddedISpy::OnOpened() {
    host->ShowClue(id);
    OfferSkip(true);
    RunActions(openActions, levelObject);
}

void EmbeddedISpy::Close() {
    wantedOpen.reset();
    OfferSkip(false);
    if (noFade) return OnClosed();
    fader->CaptureClose(*this);
    fader->StartClose();
}

void EmbeddedISpy::OnClosed() {
    host->level = std::exchange(parent, nullptr);
    host->level->flags.Assign(flags);
    ReactToFlags();  // to what has happened here last
}

void EmbeddedISpy::OfferSkip(bool on) const {
    if (skip) SceneServices::Current()->OfferSkip(on, skipTime);
}

// As the level in play.

void EmbeddedISpy::Update(float seconds) {
    const SublocationFader::Event event = fader->Update(seconds);
    const std::optional<bool> wanted = fader->IsIdle() ? std::exchange(wantedOpen, std::nullopt) : std::nullopt;
    if (event == SublocationFader::Event::Opened) OnOpened();
    if (event == SublocationFader::Event::Closed) OnClosed();
    if (wanted && fader->IsIdle()) Show(*host, *wanted);
    // Its time begins when it is open, and goes on until it has closed, so that what a last click has started can end.
    fader->IsOpening() ? ReactToFlags() : Level::Update(seconds);
}

void EmbeddedISpy::Draw(Lumo::Graphics& graphics) {
    fader->Draw(graphics);
    if (fader->IsIdle()) DrawCloseUp(graphics);
}

// It closes as in play: not before it has opened, and its flag goes first.
void EmbeddedISpy::CatchUp() {
    if (fader->IsOpening()) RunActions(openActions, levelObject);
    Level::CatchUp();
    host->OpenSubLocation(*this, false);
    OnClosed();
    host->level->CatchUp();
}

Object* EmbeddedISpy::ObjectAt(int x, int y) const {
    if (!fader->IsIdle()) return nullptr;
    const bool isOnPicture = std::ranges::any_of(drawOrder, [&](const Layer* layer) { return layer->HitTest(x, y); });
    return isOnPicture ? Level::ObjectAt(x, y) : &background;
}

}
