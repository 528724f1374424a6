#pragma once
#include "framework/app/xml/XmlNode.h"
#include "game/graphic/nodes/Graphic.h"
#include "game/graphic/particles/TParticlesWrapperVector.h"

// What keeps the background of a screen alive.

// The picture "path", which drifts for ever at "speed" within the offsets "x", "y", "w", "h".
Lumo::Ref<graphic::Graphic> MakeMovingGraphic(const XmlNode& element);

// The "Particle" children, placed from the screen's middle.
void LoadBackgroundParticles(const XmlNode& element, ParticlesWrapperVector& all);
