#pragma once
#include <memory>
#include <string>

#include "framework/app/xml/XmlNode.h"

namespace ispy {

class Layer;
class Level;
class MovePaths;
class Object;
class SceneHost;

// One step of a scene's script. This one only plays its sound; each keyword adds what it reads and does.
class Action {
public:
    virtual ~Action() = default;

    void Load(const XmlNode& node);                              // set `owner` first
    virtual void SetPaths(const std::shared_ptr<MovePaths>&) {}  // those of its script
    void Execute();
    virtual void Reset() { armed = true; }
    virtual bool Counts() const { return false; }  // runs even when nobody sees the scene any more
    virtual void WriteJournal() {}                 // the part of it that a player who leaves before must not lose

    Object* owner = nullptr;
    std::string condition;
    std::string place;  // in its file
    bool armed = true;

protected:
    virtual void Read(const XmlNode&) {}
    virtual void Run() {}
    void IgnoreSoundAndOnce();

    // What it works on. A name that the scene lacks is reported, and gives null.
    Level& GetLevel() const;
    SceneHost* GetHost() const;
    Object* GetTarget() const;                                  // its owner, unless "target" names another
    Layer* GetTargetLayer(const std::string& name = "") const;  // without a name: the target's present state

private:
    std::string target, sound;
    bool once = false;
};

}
