#pragma once
#include <optional>

#include "game/ispy/Level.h"
#include "game/ispy/closeups/SubLocationBase.h"

namespace ispy {

// A close-up that is a small scene itself, made of layers and objects borrowed from its home scene. While open, it is
// the level in play, with a copy of the flags, which it hands back when it closes.
class EmbeddedISpy : public SubLocationBase, public Level {
public:
    EmbeddedISpy(const std::string& id, Object* gate, Level& home, const XmlNode& node);

    // As a close-up.
    void Prepare(SceneHost* player) override;
    void Show(SceneHost& player, bool open) override;  // waits until a fade or a close-up above it ends
    void DrawCloseUp(Lumo::Graphics& graphics) override { Level::Draw(graphics); }
    void Complete() override { RunActions(skipActions, background); }
    void Release() override;

    // As the level in play.
    bool IsFading() const override { return !fader->IsIdle(); }
    void Update(float seconds) override;
    void Draw(Lumo::Graphics& graphics) override;
    void CatchUp() override;
    Object* ObjectAt(int x, int y) const override;  // beside its pictures: an object whose click closes it
    SubLocationBase* FindSubLocation(const std::string& name) const override { return home.FindSubLocation(name); }
    bool OpenSubLocation(const std::string& name, bool open) override { return home.OpenSubLocation(name, open); }
    bool IsLoading() const override { return home.IsLoading(); }

private:
    void Borrow(const XmlNode& node);
    void WarnOfMissing(const std::string& kind, const XmlNode& node) const;
    void Open();
    void OnOpened();
    void Close();
    void OnClosed();
    void OfferSkip(bool on) const;

    Level& home;
    Level* parent = nullptr;  // while it is open: the level that was in play before
    mutable Object background{*this};
    ActionList openActions, skipActions;
    std::optional<bool> wantedOpen;  // a request that has to wait
    bool noFade, skip;
    float skipTime;
};

}
