#include "game/shell/map/CluePage.h"

#include "game/graphic/Numbers.h"
#include "game/shell/map/MapReaders.h"

namespace levelmap {

CluePage::CluePage(BaseApp& app, const XmlNode& element, const Progress& progress)
    : pictureTime(element.GetChild("AppearTime").GetFloat("clue_appear_time")),
      textTime(element.GetChild("AppearTime").GetFloat("text_appear_time")),
      words(ReadWords(app, element, ReadXmlRect(element.GetChild("text_rect"), "x", "y", "w", "h"), "")),
      number(ReadLabel(app, element.GetChild("CluePageNumber"))),
      numberPlace(ReadPlace(element.GetChild("CluePageNumber").GetChild("number"))) {
    const FloatPoint center = ReadPlace(element.GetChild("pic_center"));
    for (XmlNode clue = element.GetChild("Clue"); clue.IsValid(); clue.Next())
        if (progress.IsLevelChainCompleted(clue.GetString("level")))
            clues.push_back({clue.GetString("level"), ReadLocalizedAttribute(*app.TextTable, clue, "text"),
                             ReadPicture(clue, "image", center)});

    const std::pair<const char*, FloatPoint> bursts[] = {
        {"particles_clue", center},
        {"particles_text", {float(words.rect.x + words.rect.width / 2), float(words.rect.y + words.rect.height / 2)}},
        {"particles_big_pic", ReadPlace(element.GetChild("big_pic_center"))}};
    for (const auto& [name, place] : bursts) {
        if (!element.HasChild(name)) continue;
        sparks.Add(LoadAutoStopParticles(element.GetChild(name)));
        sparks.wrappers.back()->MoveTo(place.x, place.y);
    }
    sparks.Stop();
}

void CluePage::ShowClue(int index) {
    if (index < 0 || index >= GetCount()) return;
    current = index;
    age = 0;
    words.text = clues[size_t(index)].text;
    number->SetText(std::to_string(index + 1));
    for (const auto& burst : sparks.wrappers) burst->Reset();
}

void CluePage::Update(float seconds) {
    age += seconds;
    sparks.Update(seconds);
}

void CluePage::Draw(Lumo::Graphics& graphics) {
    if (clues.empty()) return;
    graphic::Graphic& picture = *clues[size_t(current)].picture;
    picture.SetAlpha(int(255 * FloatRange{0, pictureTime}.Progress(age)));
    picture.Draw(graphics);
    words.color.alpha = int(255 * FloatRange{0, textTime}.Progress(age));
    words.Draw(graphics);
    DrawAt(graphics, *number, numberPlace);
    sparks.Draw(graphics);
}

}
