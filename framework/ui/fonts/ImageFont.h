#pragma once
#include <algorithm>
#include <string>
#include <vector>

#include "framework/app/basics/Ref.h"
#include "framework/display/Font.h"
#include "framework/ui/fonts/FontData.h"

namespace Lumo {

// A font drawn from pictures of its characters. It uses the layers of its descriptor that fit its size and tags;
// copies share the descriptor.
class ImageFont : public Font {
public:
    ImageFont(LumoAppBase* application, const std::string& descriptorPath);
    ImageFont();  // measures nothing and draws nothing
    bool IsLoaded() const { return data->loaded; }

    // Size and look; they take effect at the next use.
    virtual void SetPointSize(int size);
    virtual int GetPointSize() const { return pointSize; }
    virtual int GetDefaultPointSize() const { return data->defaultPointSize; }
    virtual void SetScale(double newScale);
    virtual bool AddTag(const std::string& tag);  // false when it is there already
    virtual bool RemoveTag(const std::string& tag);
    virtual bool HasTag(const std::string& tag) const;  // upper case only
    virtual void EnsureActiveLayers();                  // lets them take effect now

    using Font::DrawString;
    using Font::StringWidth;
    int StringWidth(const std::wstring& text) override;
    int CharWidth(wchar_t character) override { return CharWidthKern(character, 0); }
    int CharWidthKern(wchar_t character, wchar_t previous) override;
    void DrawString(Graphics& graphics, int x, int y, const std::wstring& text, const Color& color,
                    const Rect& clip) override;
    // Also gives where each character was drawn and the width of all.
    virtual void DrawStringDetailed(Graphics& graphics, int x, int y, const std::wstring& text, const Color& color,
                                    const Rect& clip, std::vector<Rect>* rects, int* width);
    Font* Duplicate() const override { return new ImageFont(*this); }

    std::wstring GetDefineText(const std::wstring& name) const;  // a named value of the descriptor

protected:
    virtual void BuildActiveLayers();

private:
    // From a layer's own size to the size that is drawn. Kept as a fraction, so that whole results stay whole.
    struct Zoom {
        bool IsNone() const { return times == by; }
        int operator()(int value) const { return IsNone() ? value : int(std::clamp(value * times / by, -1e6, 1e6)); }

        double times = 1;
        double by = 1;
    };
    // A layer in use, with its characters at the size that is drawn.
    struct ActiveLayer {
        const FontLayer* base;
        Zoom zoom;
        Ref<Image> image;
        std::vector<Rect> rects;  // by the character's record
    };

    bool Uses(const FontLayer& layer) const;
    ActiveLayer Activate(const FontLayer& layer) const;
    void Rescale(ActiveLayer& active) const;
    void AddMetrics(const ActiveLayer& active);

    Ref<FontData> data;
    int pointSize = 0;
    std::vector<std::string> tags;
    bool prepared = false;
    std::vector<ActiveLayer> activeLayers;
    double scale = 1.0;
};

}
