#pragma once
#include <string>

namespace ispy {

class Level;
class Object;
class SubLocationBase;
class SubLocationInterface;

// What a scene's scripts and close-ups ask of the board that plays it. Menus and minigames show scenes without a host.
class SceneHost {
public:
    virtual ~SceneHost() = default;

    // Finding.
    virtual bool FindTarget(Object* object) = 0;
    virtual void OnTaskObjectFound(const std::string& task, Object* object) = 0;
    virtual void AddInventoryItem(Object& item) = 0;
    virtual void RemoveInventoryItem(Object& item) = 0;

    // Telling the player.
    virtual void ShowSmallHint(Object* owner, const std::string& textId) = 0;
    virtual void ShowClue(const std::string& name) = 0;

    virtual void LandDragged() {}  // before a close-up opens or closes: it belongs to the scene that it is dragged in
    virtual void OpenSubLocation(SubLocationBase& subLocation, bool open) = 0;
    virtual void CallNamedHandler(const std::string& name, Object& object, const std::string& parameters) = 0;

    Level* level = nullptr;                    // the one in play: a close-up puts itself here while it is open
    SubLocationInterface* delegate = nullptr;  // takes over all input and drawing while it is set
    bool spotActive = false;
    bool isUnseen = false;  // the player is leaving: of a script, only what counts still runs
};

}
