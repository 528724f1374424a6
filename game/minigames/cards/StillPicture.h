#pragma once
#include "framework/app/xml/XmlNode.h"
#include "framework/display/Graphics.h"
#include "game/graphic/pictures/AppImage.h"

// A still picture that may be missing.
struct StillPicture {
    StillPicture(const std::string& path, Point corner) : image(LoadAppImageDefault(path)), corner(corner) {}
    explicit StillPicture(const XmlNode& element, Point corner = {})
        : StillPicture(element.GetString("path"), corner) {}

    void Draw(Lumo::Graphics& graphics) const {
        if (image) graphics.DrawImage(image.Get(), corner.x, corner.y);
    }

    Lumo::Ref<Lumo::DDImage> image;
    Point corner;
};
