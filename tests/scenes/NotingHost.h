#pragma once
#include <string>
#include <utility>

#include "game/ispy/SceneHost.h"
#include "game/ispy/closeups/SubLocationBase.h"
#include "game/ispy/objects/Object.h"

// Notes what a scene asks of its player.
struct NotingHost : ispy::SceneHost {
    using Object = ispy::Object;
    using Text = const std::string&;

    bool FindTarget(Object* object) override { return Note("find " + object->name), true; }
    void OnTaskObjectFound(Text task, Object* object) override {
        Note("task " + task + " " + (object ? object->name : "-"));
    }
    void AddInventoryItem(Object& item) override { Note("add " + item.name); }
    void RemoveInventoryItem(Object& item) override { Note("remove " + item.name); }
    void ShowSmallHint(Object* owner, Text text) override { Note("say " + text + (owner ? " " + owner->name : "")); }
    void ShowClue(Text name) override { Note("clue " + name); }
    void OpenSubLocation(ispy::SubLocationBase& closeUp, bool open) override {
        Note((open ? "open " : "close ") + closeUp.GetId());
    }
    void CallNamedHandler(Text name, Object& object, Text values) override {
        Note(name + " " + object.name + " " + values);
    }

    std::string Take() { return std::exchange(notes, ""); }

private:
    void Note(Text note) { notes += (notes.empty() ? "" : "; ") + note; }
    std::string notes;
};
