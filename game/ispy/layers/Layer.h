#pragma once
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "framework/app/xml/XmlNode.h"
#include "game/graphic/nodes/Graphic.h"
#include "game/graphic/particles/ParticlesWrapper.h"

class ISpyButton;
namespace graphic {
class AnimatedImageGraphic;
}

namespace ispy {

class Effect;
class Object;

// One picture of a scene, with the effects that play on it. Hits are tested pixel by pixel.
class Layer {
public:
    explicit Layer(const std::string& name = "");
    Layer(const Layer&) = delete;
    Layer& operator=(const Layer&) = delete;
    virtual ~Layer();

    virtual void Load(const XmlNode& node, FloatPoint offset);
    virtual void SetOwnerObject(Object* object) { owner = object; }

    virtual void Update(float seconds);
    virtual void UpdateHidden() {}  // what it does even while it is not visible
    virtual void Draw(Lumo::Graphics& graphics);
    void DrawMask(Lumo::Graphics& graphics) const;

    // Hits, in the level's coordinates.
    virtual bool HitTest(int x, int y) const;
    bool IntersectsRect(const Rect& rect) const;
    virtual void SetSwollen(bool on) { swollen = on; }  // a hint has changed its size: it is hit as it is seen
    bool IsClickable() const { return clickable && runningFades == 0; }
    bool WillBeVisible() const { return visible && (runningFades == 0 || lastFadeShows); }  // when its fades are over

    // Place.
    void SetPosition(float x, float y);  // the top left corner
    virtual void SetOffset(float x, float y) { graphic->SetOffset(x, y); }
    virtual void MoveBy(float dx, float dy);
    Rect GetRect() const;                                              // unscaled
    FloatPoint GetPosition() const { return graphic->GetPosition(); }  // the centre
    struct Extent {
        int left = 0, right = 0;
    };
    virtual Extent GetXExtent() const;

    // Effects still belong to their owners; either side may be destroyed first.
    void AttachEffect(Effect& effect);  // as the last one
    void DetachEffect(Effect& effect);
    virtual void StopEffectors(bool finish);
    virtual bool IsIdle() const;

    // Actions and effects work on `graphic`; these two are for anything that needs a picture.
    virtual graphic::Graphic* GetGraphic() const { return graphic.Get(); }
    virtual Lumo::Ref<Lumo::Image> GetImage() const { return graphic->GetImage(); }
    graphic::AnimatedImageGraphic* GetAnimation() const;  // null for a still picture
    const std::string& GetName() const { return name; }
    std::weak_ptr<Layer> GetWeak() const { return self; }

    std::string name;
    Lumo::Ref<graphic::Graphic> graphic;  // never null
    std::unique_ptr<ParticlesWrapper> particles;
    FloatPoint position;  // where its corner was put, whatever effects have done since
    Object* owner = nullptr;
    Object* caster = nullptr;  // the object whose shadow it is
    ISpyButton* ownerButton = nullptr;
    bool visible = true;
    bool clickable = true;     // if not, it swallows the clicks that hit it
    bool transparent = false;  // never hit
    bool drawGraphic = true;
    bool followsGroupOwner = false;
    bool isMissing = false;  // its file names a picture that cannot be loaded
    int runningFades = 0;    // and those yet to begin
    bool lastFadeShows = false;
    bool faded = false;  // a fade has lowered its opacity

protected:
    void DrawEffects(Lumo::Graphics& graphics);

private:
    static Lumo::Ref<graphic::Graphic> LoadImage(const XmlNode& node);
    void LoadMask(const XmlNode& node, FloatPoint offset);
    Lumo::Image* GetTestImage() const;
    Point ToTestImage(int x, int y) const;
    template <class Visit> void ForEachEffect(Visit visit);

    bool byRect = false;
    bool byTransform = false;
    bool swollen = false;
    Lumo::Ref<Lumo::Image> mask;  // tested for hits in place of the picture
    FloatPoint maskOffset, maskCenterOffset;
    std::vector<Effect*> effects;
    std::shared_ptr<Layer> self{this, [](Layer*) {}};
};

}
