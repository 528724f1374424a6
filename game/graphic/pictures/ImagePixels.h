#pragma once
#include "framework/display/images/Image.h"

Color GetImagePixel(Lumo::Image* image, int column, int row);  // all zero outside, and without pixels

// Whether a pixel lies where a mask's clear and covered areas meet; the picture's border counts as clear.
bool IsMaskEdgePixel(int x, int y, int width, const uint32_t* pixels, int height);
