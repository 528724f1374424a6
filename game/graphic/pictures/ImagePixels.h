#pragma once
#include "framework/app/basics/Ref.h"
#include "framework/display/images/MemoryImage.h"

Color GetImagePixel(Lumo::Image* image, int column, int row);  // all zero outside, and without pixels

// Whether a pixel lies where a mask's clear and covered areas meet; the picture's border counts as clear.
bool IsMaskEdgePixel(int x, int y, int width, const uint32_t* pixels, int height);

// An opaque band along the edges in a picture, `halfWidth` to each side. The result is that much larger all round.
Lumo::Ref<Lumo::MemoryImage> BuildOutlineImage(Lumo::Image& picture, int halfWidth);
