#pragma once
#include <memory>
#include <string>

#include "framework/app/xml/XmlNode.h"
#include "framework/display/geometry/Point.h"
#include "framework/display/images/DDImage.h"
#include "framework/ui/Widget.h"
#include "framework/ui/controls/ButtonListener.h"
#include "game/graphic/nodes/FillRectGraphic.h"

class BaseApp;
class FourStateButton;

// Base of every screen and dialog: it slides in from a side while the screen behind it darkens, and out again. Its
// picture lies in the middle; layout files place its children from the picture's corner.
class CommonMenuWidget : public Lumo::Widget, public Lumo::ButtonListener {
public:
    explicit CommonMenuWidget(BaseApp& app);
    ~CommonMenuWidget() override;

    // The player's answer to a question that this screen has asked.
    virtual void OnConfirmOk() {}
    virtual void OnConfirmCancel() {}
    std::weak_ptr<void> GetLifeSign() const { return lifeSign; }  // the question may outlast the screen

    // Ignore buttons while it slides. OnClosed is called once, when it has slid out; a dialog removes itself there.
    virtual bool IsSliding() { return slideTime > 0; }
    virtual void StartClose();
    virtual void OnClosed() {}

    void OnAttached(Lumo::WidgetManager* manager) override;
    void Update() override;
    void GotFocus() override;
    void LostFocus() override;

protected:
    bool TakesButtons() { return !closing && !IsSliding(); }

    // For screens that write Update, Draw or Resize themselves.
    void UpdateSlide();
    void LoadBackground(const std::string& path);
    void DrawBackground(Lumo::Graphics& graphics);  // the darkening, then the picture
    Point GetSlideOffset() const;
    Point GetOrigin() const;  // the picture's corner
    void PlaceWidget(Lumo::Widget& child, int x, int y);

    // From an element of a layout file; its "x" and "y" go into `position`.
    std::unique_ptr<FourStateButton> LoadImageButton(const XmlNode& element, int id, const std::string& labelId,
                                                     Point& position);

    BaseApp& app;
    Lumo::Ref<Lumo::DDImage> background;
    int boxWidth = 0, boxHeight = 0;  // the picture's size
    float slideTime;                  // seconds from the place of rest
    Point slideSide;                  // where it comes from
    bool closing = false;
    Lumo::Ref<graphic::FillRectGraphic> dimLayer;

private:
    void Close();
    void FadeDimLayer(const Color& from, const Color& to);

    std::shared_ptr<void> lifeSign = std::make_shared<char>();
    bool closed = false;
    bool closeOnFocus = false;
};
