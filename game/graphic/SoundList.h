#pragma once
#include "framework/app/xml/XmlNode.h"

// Gives the effect sounds of all "Sound" children their names; false without the node.
bool LoadSoundList(const XmlNode& node);
