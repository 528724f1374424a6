#pragma once
#include <memory>
#include <string>
#include <vector>

#include "framework/app/basics/Ref.h"
#include "framework/app/xml/XmlNode.h"
#include "framework/display/Font.h"
#include "framework/display/Graphics.h"
#include "game/frame/panels/TabbedPanel.h"

class ItemFlight;

// A panel of the play frame that holds one text; a new one is wiped in.
class TextPanel : public TabbedPanel {
public:
    explicit TextPanel(BaseApp& app);
    ~TextPanel() override;

    const std::string& GetText() const { return text; }
    bool IsChanging() const;
    void UpdatePartial(float steps) override;

    bool flightHeld = true;  // a change of text waits

protected:
    void LoadPanel(const XmlNode& element, const XmlNode& size);  // with its text box
    void ChangeText(const std::string& newText);
    virtual int PlaceText(int textHeight);  // its top, counted from the box's
    virtual void OnTextChanged() {}         // when the wipe is over

    Lumo::Ref<Lumo::Font> font;
    Rect textBox;
    int textOffsetY = 0;
    bool clipsText = false;

private:
    void LoadTextBox(const XmlNode& element);
    void DrawContent(Lumo::Graphics& tinted) override;
    void WriteText(Lumo::Graphics& graphics, Point corner) const;
    Lumo::Ref<Lumo::Image> RenderText() const;

    Color textColor = Color::White;
    std::string text;
    std::unique_ptr<ItemFlight> flight;
};
