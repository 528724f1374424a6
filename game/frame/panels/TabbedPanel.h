#pragma once
#include <memory>
#include <string>
#include <vector>

#include "framework/app/basics/Ref.h"
#include "framework/app/xml/XmlNode.h"
#include "framework/display/images/Image.h"
#include "framework/ui/Widget.h"

class BaseApp;
class BaseBoard;
class TabButton;

// One of the panels that share a place in the play frame: pictures behind and before its content, and its tab.
class TabbedPanel : public Lumo::Widget {
public:
    explicit TabbedPanel(BaseApp& app);
    ~TabbedPanel() override;

    void BringUp();
    void CallAttention();  // its tab blinks, unless it is up
    void Draw(Lumo::Graphics& graphics) override;

    std::unique_ptr<TabButton> tab;  // may be null; to be seen, it must be put into a group

protected:
    void LoadPanel(const XmlNode& element, const XmlNode& size);  // without a picture, `size` gives "w" and "h"
    virtual void DrawContent(Lumo::Graphics& tinted) = 0;
    bool Teach(BaseBoard& board, const std::string& event);  // false when the player has seen that help, or is busy
    FloatPoint GetHiddenTarget() const;                      // where things fly while another panel is up

    BaseApp& app;
    std::vector<Lumo::Ref<Lumo::Image>> foregrounds;

private:
    Lumo::Ref<Lumo::Image> background;
};
