#pragma once
#include "framework/app/xml/XmlNode.h"

// Loads the effect sounds that the "Sound" children list, each under its "id"; false without the node.
bool LoadSoundList(const XmlNode& node);
