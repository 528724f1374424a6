#pragma once
#include "framework/app/basics/Ref.h"
#include "framework/display/images/DDImage.h"

// The speech frame around what a person says, and the arrows that point to the person.
struct CharFrameImages {
    CharFrameImages();

    Lumo::Ref<Lumo::DDImage> frame, flippedFrame, topArrow, bottomArrow;
};
