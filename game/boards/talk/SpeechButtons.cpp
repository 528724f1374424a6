#include "game/boards/talk/SpeechButtons.h"

#include "framework/app/xml/XmlFile.h"
#include "game/boards/talk/PopUpBox.h"
#include "game/shell/BaseApp.h"

void SpeechButtons::Load(BaseApp& app, XmlFile& style, Lumo::ButtonListener* listener) {
    ButtonDesc desc = ReadButtonDesc(app, style.GetChild("ButtonParams"));
    if (!desc.normal) return;
    const auto create = [&](Id id, const char* element) {
        desc.label = ReadLocalizedAttribute(*app.TextTable, style.GetChild(element), "text");
        return CreateFourStateButton(id, listener, desc);
    };
    next = create(NextId, "button_next");
    yes = create(YesId, "button_yes");
    no = create(NoId, "button_no");
}

Point SpeechButtons::GetSize(DialogFrame::Buttons kind) const {
    if (!Exist() || kind == DialogFrame::Buttons::None) return {};
    if (kind == DialogFrame::Buttons::Next) return {next->width, next->height};
    return {yes->width + no->width + 20, yes->height};
}

void SpeechButtons::Show(DialogFrame::Buttons kind, const Rect& box, Lumo::WidgetContainer& container) {
    if (!Exist()) return;
    const auto place = [&](FourStateButton& button, int fromRight, int fromBottom) {
        const Rect wanted(box.x + box.width - fromRight, box.y + box.height - fromBottom, button.width, button.height);
        button.Resize(ClampRectInto(wanted, {0, 0, container.width, container.height}));
        container.AddWidget(&button);
    };
    if (kind == DialogFrame::Buttons::Next) place(*next, 94, 55);
    if (kind != DialogFrame::Buttons::YesNo) return;
    place(*no, 94, 45);
    place(*yes, 177, 45);
}

void SpeechButtons::Hide() {
    if (!Exist()) return;
    for (FourStateButton* button : {next.get(), yes.get(), no.get()}) LeaveParent(*button);
}
