#pragma once
#include <vector>

#include "framework/app/xml/XmlNode.h"
#include "game/boards/finish/ShowingPicturesHandler.h"
#include "game/graphic/nodes/Graphic.h"

// What a won minigame reveals: pictures over a plain backdrop, each fading into the next at a click.
class ShowingPictures {
public:
    ShowingPictures(const XmlNode& node, ShowingPicturesHandler& handler);

    void Restart();   // shows the first; without pictures the handler is called at once
    void ShowNext();  // a click; during a fade it only ends the fade
    void Update(float seconds);
    void Draw(Lumo::Graphics& graphics);

    int GetIndex() const { return index; }
    bool IsShowing() const { return index >= 0; }  // the last one stays
    bool IsFinished() const { return finished; }

private:
    std::vector<graphic::Graphic*> GetShown() const;  // the present one, then the one before

    ShowingPicturesHandler& handler;
    Color backdrop;
    float fadeTime;
    std::vector<Lumo::Ref<graphic::Graphic>> pictures;
    Lumo::Ref<graphic::Graphic> prompt;
    int index = -1;
    bool finished = false;
};
