#pragma once
#include <memory>
#include <string>

#include "framework/app/xml/XmlNode.h"
#include "game/ispy/closeups/SublocationFader.h"

namespace ispy {

class Object;
class SceneHost;

// A close-up that opens over a scene.
class SubLocationBase {
public:
    SubLocationBase(const std::string& id, Object* gate, const XmlNode& node);
    virtual ~SubLocationBase() = default;

    virtual void Prepare(SceneHost*) {}  // when play begins
    virtual void Show(SceneHost& host, bool open);
    virtual void DrawCloseUp(Lumo::Graphics&) {}  // without the scene behind it
    virtual void Complete() {}                    // the player skips it
    virtual void Release() {}                     // before its scene's objects are destroyed

    const std::string& GetId() const { return id; }
    bool IsModal() const { return modal; }  // only a script closes it
    bool IsFaderIdle() const { return fader->IsIdle(); }

    Object* const gate;  // what leads into it; may be null
    std::string goalText;

protected:
    std::string id;
    bool modal;
    std::unique_ptr<SublocationFader> fader;
};

}
