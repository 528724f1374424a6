#pragma once
#include <memory>
#include <string>
#include <vector>

#include "framework/app/basics/Ref.h"
#include "framework/app/xml/XmlNode.h"
#include "framework/display/Font.h"
#include "framework/display/Graphics.h"
#include "framework/ui/Widget.h"

class BaseApp;
class ItemFlight;
class TabButton;

// A panel of the play frame that holds one text; a new one is wiped in.
class TextPanel : public Lumo::Widget {
public:
    explicit TextPanel(BaseApp& app);
    ~TextPanel() override;

    const std::string& GetText() const { return text; }
    bool IsChanging() const;
    void UpdatePartial(float steps) override;
    void Draw(Lumo::Graphics& graphics) override;

    bool flightHeld = true;          // a change of text waits
    std::unique_ptr<TabButton> tab;  // may be null; whoever wants it seen puts it into a group

protected:
    void LoadPanel(const XmlNode& element, const XmlNode& size);  // that "w" and "h" count without a picture
    void ChangeText(const std::string& newText);
    virtual int PlaceText(int textHeight);  // its top, counted from the box's
    virtual void OnTextChanged() {}         // when the wipe is over

    BaseApp& app;
    Lumo::Ref<Lumo::Font> font;
    Rect textBox;
    int textOffsetY = 0;
    bool clipsText = false;

private:
    void LoadTextBox(const XmlNode& element);
    void WriteText(Lumo::Graphics& graphics, Point corner) const;
    Lumo::Ref<Lumo::Image> RenderText() const;

    Lumo::Ref<Lumo::Image> background;
    std::vector<Lumo::Ref<Lumo::Image>> foregrounds;
    Color textColor = Color::White;
    std::string text;
    std::unique_ptr<ItemFlight> flight;
};
