#pragma once
#include <map>
#include <memory>
#include <set>
#include <string>
#include <vector>

#include "framework/app/basics/Ref.h"
#include "framework/app/xml/XmlReader.h"
#include "framework/display/Font.h"
#include "framework/display/images/Image.h"
#include "framework/display/images/SharedImageRef.h"
#include "framework/ui/resources/ResourceManagerException.h"
#include "platform/system/Text.h"

namespace Lumo {

class DDImage;
class LumoAppBase;
class SoundManager;

// Pictures, sounds and fonts by id, loaded and freed in groups. ResourceParsing reads what they are from a manifest,
// ResourceLoading loads them, ResourceManager hands them out. Ids and group names ignore letter case.
class ResourceManager {
public:
    struct BaseRes {
        virtual ~BaseRes() = default;
        virtual bool IsLoaded() const = 0;
        virtual bool LoadBy(ResourceManager& manager) = 0;
        virtual void DeleteResource() = 0;  // the definition stays

        std::string id, group, path;
        bool fromProgram = false;  // never loaded here
    };

    struct ImageRes : BaseRes {
        bool IsLoaded() const override { return image.GetImage() != nullptr; }
        bool LoadBy(ResourceManager& manager) override { return manager.DoLoadImage(*this); }
        void DeleteResource() override { image.Release(); }

        SharedImageRef image;
        std::string alphaImage, alphaGrid, variant;
        bool palettize = true, ddSurface = false, noBits = false;
        uint32_t textureFlags = 0;
        int rows = 1, cols = 1;
        uint32_t alphaColor = 0xFFFFFF;
        AnimInfo animInfo;
    };

    struct SoundRes : BaseRes {
        bool IsLoaded() const override { return soundId != -1; }
        bool LoadBy(ResourceManager& manager) override { return manager.DoLoadSound(*this); }
        void DeleteResource() override;

        SoundManager* holder = nullptr;
        int soundId = -1;
        double volume = -1;  // below 0: not given
        int pan = 0;
    };

    struct FontRes : BaseRes {
        bool IsLoaded() const override { return font != nullptr; }
        bool LoadBy(ResourceManager& manager) override { return manager.DoLoadFont(*this); }
        void DeleteResource() override { font = nullptr, image = nullptr; }

        Ref<Font> font;
        Ref<Image> image;
        std::string imagePath, tags;
        bool isSystemFont = false, bold = false, italic = false, underline = false, shadow = false;
        int size = 0;
    };

    explicit ResourceManager(LumoAppBase* app) : app(app) {}
    virtual ~ResourceManager();

    // A manifest is a row of <Group name="...">, each with Image, Sound, Font and SetDefaults elements.
    bool ParseManifest(const std::string& path);

    virtual bool LoadResources(const std::string& group);
    virtual void StartLoadResources(const std::string& group);  // or one by one
    virtual bool LoadNextResource();                            // false at the end and after a failure
    virtual void ResourceLoaded(BaseRes&) {}
    bool IsGroupLoaded(const std::string& group) const { return loadedGroups.contains(group); }

    // These throw a ResourceManagerException for what is not loaded.
    virtual SharedImageRef GetImageThrow(const std::string& id);
    virtual int GetSoundThrow(const std::string& id);
    virtual Font* GetFontThrow(const std::string& id);
    Font* GetFont(const std::string& id) const;  // null instead

    virtual void DeleteResources(const std::string& group);  // "": all

    const std::string& GetErrorText() const { return errorText; }  // of the first failure; empty without one

protected:
    using ResMap = std::map<std::string, std::unique_ptr<BaseRes>, platform::StringLessNoCase>;

    virtual bool ParseResources();
    virtual bool ParseSetDefaults(const XmlElement& element);
    virtual bool ParseCommonResource(const XmlElement& element, std::unique_ptr<BaseRes> resource, ResMap& map);
    virtual bool ParseImageResource(const XmlElement& element);
    virtual bool ParseSoundResource(const XmlElement& element);
    virtual bool ParseFontResource(const XmlElement& element);

    virtual bool DoLoadImage(ImageRes& resource);
    virtual bool DoLoadSound(SoundRes& resource);
    virtual bool DoLoadFont(FontRes& resource);
    virtual void DeleteResourceMap(ResMap& map, const std::string& group);

    bool Fail(const std::string& message);  // returns false

private:
    bool ParseGroups();
    bool ParseChild(const XmlElement& element);
    bool LoadAlpha(const ImageRes& resource, DDImage& image, const std::string& path, int rows, int cols,
                   const char* kind);
    Ref<Font> MakeFont(FontRes& resource);
    BaseRes& FindLoaded(const ResMap& map, const std::string& id, const char* kind);

    LumoAppBase* app;
    ResMap images, sounds, fonts;
    std::map<std::string, std::vector<BaseRes*>, platform::StringLessNoCase> groups;
    std::set<std::string, platform::StringLessNoCase> loadedGroups;
    std::string errorText;

    std::unique_ptr<XmlReader> reader;  // while a manifest is read
    std::string currentGroup, defaultPath, defaultIdPrefix;
    const std::vector<BaseRes*>* loadingGroup = nullptr;
    size_t loadingPosition = 0;
};

}
