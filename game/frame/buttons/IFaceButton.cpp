#include "game/frame/buttons/IFaceButton.h"

#include "game/graphic/XmlReaders.h"

IFaceButton::IFaceButton(BaseApp& app, const XmlNode& element, Lumo::ButtonListener* listener)
    : FrameButton(app, element.GetInt("id"), listener) {
    LoadLook(element);
    LoadLabel(element);
    const XmlNode effect = element.GetChild("Effect");
    sparks.Load(effect, ReadXmlIntPair(effect, "x", "y"));
}

void IFaceButton::ShowReady() {
    sparks.MoveTo(GetMiddle());
    AnnounceReady();
}

void IFaceButton::SetVisible(bool show) {
    if (show && !disabled) {
        sparks.MoveTo(GetMiddle());
        sparks.Restart();
    }
    FrameButton::SetVisible(show);
}
