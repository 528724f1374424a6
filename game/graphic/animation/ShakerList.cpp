#include "game/graphic/animation/ShakerList.h"

#include "game/graphic/pictures/AppImage.h"

void ShakerList::Load(const XmlNode& element, float offsetX, float offsetY) {
    shakers.clear();
    for (XmlNode child = element.GetChild("Shaker"); child.IsValid(); child.Next())
        if (auto image = LoadAppImageDefault(child.GetString("path")))
            shakers.emplace_back(child, image, offsetX, offsetY);
}

void ShakerList::Update(float seconds) {
    for (Shaker& shaker : shakers) shaker.Advance(seconds);
}

void ShakerList::Draw(Lumo::Graphics& graphics) const {
    for (const Shaker& shaker : shakers) shaker.DrawRotated(graphics);
}
