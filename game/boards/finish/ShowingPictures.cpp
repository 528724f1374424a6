#include "game/boards/finish/ShowingPictures.h"

#include <algorithm>

#include "framework/app/LumoAppBase.h"
#include "game/graphic/XmlReaders.h"
#include "game/graphic/effectors/AlphaEffector.h"
#include "game/graphic/nodes/ImageGraphic.h"

ShowingPictures::ShowingPictures(const XmlNode& node, ShowingPicturesHandler& handler)
    : handler(handler),
      backdrop(ReadColorAttribute(node, "color")),
      fadeTime(ReadFloatCoordinate(node, "anim_time")),
      prompt(MakeImageGraphic("interface/click_anywhere")) {
    prompt->SetTopLeft(573, 5);
    for (XmlNode child = node.GetChild("picture"); child.IsValid(); child.Next()) {
        const FloatPoint corner = ReadXmlFloatPair(child, "x", "y");
        pictures.push_back(MakeImageGraphic(child.GetString("path")));
        pictures.back()->SetTopLeft(corner.x, corner.y);
        pictures.back()->SetAlpha(0);
    }
}

void ShowingPictures::Restart() {
    index = -1;
    finished = false;
    ShowNext();
}

void ShowingPictures::ShowNext() {
    if (finished) return;
    if (!std::ranges::all_of(GetShown(), &graphic::Graphic::EffectorsFinished)) {
        for (graphic::Graphic* picture : GetShown()) picture->FinishEffectors();
    } else if (index + 1 >= int(pictures.size())) {
        finished = true;
        handler.OnPicturesShown();
    } else {
        if (IsShowing()) pictures[size_t(index)]->SetEffector(new graphic::AlphaEffector({0, fadeTime}, 255, 0));
        pictures[size_t(++index)]->SetEffector(new graphic::AlphaEffector({0, fadeTime}, 0, 255));
    }
}

std::vector<graphic::Graphic*> ShowingPictures::GetShown() const {
    std::vector<graphic::Graphic*> shown;
    for (int i : {index, index - 1})
        if (i >= 0) shown.push_back(pictures[size_t(i)].Get());
    return shown;
}

void ShowingPictures::Update(float seconds) {
    for (graphic::Graphic* picture : GetShown()) picture->UpdateEffectors(seconds);
}

void ShowingPictures::Draw(Lumo::Graphics& graphics) {
    if (!IsShowing()) return;
    Color veil = backdrop;
    if (index == 0) veil.alpha = veil.alpha * pictures[0]->color.alpha / 255;  // fades in with the first picture
    graphics.SetColor(veil);
    graphics.FillRect(0, 0, gLumoAppBase->width, gLumoAppBase->height);
    for (graphic::Graphic* picture : GetShown())
        if (picture->color.alpha > 0) picture->Draw(graphics);
    if (!finished) prompt->Draw(graphics);
}
