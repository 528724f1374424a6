#pragma once
#include "framework/ui/controls/ButtonListener.h"
#include "game/frame/panels/TextPanel.h"

class IFaceButton;
class XmlFile;

// What a trick's performer says. A text that is too long for it is scrolled line by line.
class K7TrickPanel : public TextPanel, public Lumo::ButtonListener {
public:
    enum ButtonId { ScrollUp = 301, ScrollDown = 302 };

    explicit K7TrickPanel(BaseApp& app);
    ~K7TrickPanel() override;
    void Load(XmlFile& interfaceFile);

    void SetText(const std::string& newText);
    void ButtonPressed(int id) override;

private:
    std::unique_ptr<IFaceButton> AddScrollButton(const XmlNode& element, ButtonId id);
    int PlaceText(int textHeight) override;
    void ScrollBy(int pixels);

    std::unique_ptr<IFaceButton> scrollUp, scrollDown;
    int scroll = 0, maxScroll = 0;
};
