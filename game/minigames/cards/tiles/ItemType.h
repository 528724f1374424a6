#pragma once
#include "framework/app/basics/Ref.h"
#include "framework/app/xml/XmlNode.h"
#include "framework/display/Graphics.h"
#include "game/minigames/cards/tiles/Item.h"

namespace ispy {
class Level;
}

namespace majong {

// How the tiles of one kind look. The pictures are layers of the scene, which then no longer shows them.
class ItemType {
public:
    using Picture = Lumo::Ref<Lumo::Image>;

    ItemType(const XmlNode& element, ispy::Level& scene, const Picture& usualShadow);
    static Picture TakePicture(const XmlNode& element, const char* attribute, ispy::Level& scene);

    // From the bottom up. Shadow and side show to the left of the face and below it.
    void DrawShadow(Lumo::Graphics& graphics, const Item& item) const;
    void DrawItemDepth(Lumo::Graphics& graphics, const Item& item, bool selected) const;
    void DrawItemFace(Lumo::Graphics& graphics, const Item& item, bool selected) const;

    const Picture& GetFace() const { return face.plain; }

private:
    struct Looks {
        Picture plain, locked, selected;
    };

    int LeftEdgeOf(const Picture& picture, const Item& item) const;
    void Draw(Lumo::Graphics& graphics, const Looks& looks, const Item& item, bool selected) const;

    Looks face, depth;
    Picture shadow;
};

}
