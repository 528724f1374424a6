#include "game/minigames/cards/engine/TableReaders.h"

#include "framework/app/basics/TextUtils.h"
#include "framework/app/diagnosis/TellProblem.h"
#include "game/graphic/XmlReaders.h"
#include "game/ispy/Level.h"
#include "game/ispy/layers/Layer.h"

namespace cards {

FloatPoint ReadPair(const XmlNode& element, const std::string& attribute, FloatPoint absent) {
    if (!element.HasAttribute(attribute)) return absent;
    const FloatPoint pair = ParseFloatPair(element.GetString(attribute));
    const bool fits = AbsF(pair.x) <= cCoordinateLimit && AbsF(pair.y) <= cCoordinateLimit;
    return Require(fits, element, "\"" + attribute + "\" is out of range") ? pair : absent;
}

ispy::Layer* PlaceHolder(const XmlNode& element, const ispy::Level& scene, FloatPoint place) {
    ispy::Layer* holder = element.HasAttribute("holder") ? scene.RequireLayer(element, "holder") : nullptr;
    const FloatPoint corner = AddPoints(place, ReadPair(element, "h_offset"));
    if (holder) holder->graphic->SetTopLeft(corner.x, corner.y);
    return holder;
}

bool Require(bool condition, const XmlNode& where, const std::string& problem) {
    if (!condition) TellProblem(where, problem);
    return condition;
}

}
