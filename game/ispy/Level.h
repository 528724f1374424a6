#pragma once
#include <functional>
#include <map>
#include <memory>
#include <set>
#include <string>
#include <vector>

#include "game/ispy/Flags.h"
#include "game/ispy/Timers.h"
#include "game/ispy/layers/Layer.h"
#include "game/ispy/objects/Object.h"

class XmlFile;

namespace ispy {

class ISpyLayerTextEffect;
class SceneHost;
class SubLocationBase;

// A scene: layers from bottom to top, the objects that they show, and what has happened to them. Whatever was in it
// lives as long as the scene, so scripts and panels keep plain pointers. LevelLoading.cpp reads its two files.
class Level {
public:
    Level();
    Level(const Level&) = delete;
    Level& operator=(const Level&) = delete;
    virtual ~Level();

    // Reads `path` and its "_meta.xml", which stays in `meta` for the caller. False when either fails to load.
    bool Load(const std::string& path, XmlFile& meta, bool startObjects = true);
    void StartObjects();
    virtual bool IsLoading() const { return loading; }  // another level is being played, so this one is silent
    void Start();                                       // when play begins
    virtual bool IsFading() const { return false; }     // a close-up that is opening or closing

    virtual void Update(float seconds);
    virtual void Draw(Lumo::Graphics& graphics);
    virtual void CatchUp();  // as the player leaves: whatever flags set off happens at once, also behind a close-up

    // What a script changes. A scene that is not in play passes it on to the one that is, whose flags will replace
    // its own.
    void ChangeFlags(const std::function<void(Flags&)>& change);

    void WriteJournal() const;  // what the finish actions write there
    void RunFinishActions(bool disarm);
    bool AllEffectsDone() const;

    // By name; null when there is none. Require also reports that, naming the element whose attribute holds the name.
    Object* FindObject(const std::string& name) const;
    Layer* FindLayer(const std::string& name) const;
    Object* RequireObject(const XmlNode& node, const std::string& attribute) const;
    Layer* RequireLayer(const XmlNode& node, const std::string& attribute) const;
    Object* FindObjectFor(const std::string& place, const std::string& name) const;  // the same for a running script
    Layer* FindLayerFor(const std::string& place, const std::string& name) const;
    virtual SubLocationBase* FindSubLocation(const std::string& name) const;
    bool HasTask(const std::string& name) const;  // something to find or to do
    ISpyLayerTextEffect* FindLayerTextEffect(const std::string& layerName) const;

    // By place on the screen.
    virtual Object* ObjectAt(int x, int y) const { return ObjectOfLayer(LayerAt(x, y)); }
    Object* ObjectUnderItem(const Object* item, int x, int y) const;
    virtual Layer* LayerAt(int x, int y) const;
    virtual Layer* LayerInRect(const Rect& rect) const;  // the topmost one that accepts items
    static Object* ObjectOfLayer(const Layer* layer);
    virtual FloatPoint LevelToScreen(FloatPoint point) const { return point; }
    virtual FloatPoint ScreenToLevel(FloatPoint point) const { return point; }
    Rect RectToScreen(const Rect& rect) const;

    // The order of layers. Without a layer of the given name, the place is on top.
    enum Place { Before = -1, OnTop = 0, After = 1 };
    template <class L> L* InsertLayer(std::unique_ptr<L> layer, const std::string& name = "", Place place = OnTop) {
        L* inserted = layer.get();
        layers.push_back(std::move(layer));
        PlaceLayer(*inserted, name, place);
        return inserted;
    }
    void ReorderLayer(Layer& layer, const std::string& name, Place place);  // ignores a layer outside this order
    Layer* TakeLayer(Layer& layer);  // takes it out of the order; this level still owns it
    void RemoveLayer(const std::string& name, bool whenIdle);
    Object* AddObject(std::unique_ptr<Object> object);

    virtual bool OpenSubLocation(const std::string& name, bool open);

    // For developers.
    void DrawDebug(Point mouse, Lumo::Graphics& graphics, Point textPlace, Point flagsPlace,
                   const Color& boxColor) const;
    void DrawDebugMasks(Lumo::Graphics& graphics) const;

    struct Task {
        std::string name;
        Object* object = nullptr;
        bool hidden = false, blocker = false, story = false;
    };
    struct Dependency {
        std::string flags;
        std::vector<std::string> tasks;
        std::string next;
        int priority = 0;
    };

    Flags flags;
    Timers timers;
    Object levelObject{*this};  // owns the start and finish actions
    std::vector<Layer*> drawOrder;
    std::vector<Object*> objects;
    std::vector<Task> tasks;
    std::map<std::string, Dependency> dependencies;  // by task
    SceneHost* host = nullptr;
    std::string path;
    FloatPoint offset;  // added to every place in its files
    bool waitForEffects = false;

protected:
    virtual void LoadLayout(XmlFile& /*file*/, XmlFile& /*meta*/) {}
    virtual std::vector<Layer*> GetShownLayers() const { return drawOrder; }  // time stands still for all others

    // The steps of Update.
    void DropIdleLayers();
    static void UpdateLayers(const std::vector<Layer*>& some, float seconds);
    void ReactToFlags();
    void RunTimers(float seconds);

private:
    void LoadLayers(XmlFile& file, XmlFile& meta);
    void LoadEffects(XmlFile& meta);
    void LoadObjects(XmlFile& meta);
    void CheckItems(const XmlNode& apply) const;
    void LoadTasks(XmlFile& meta);
    void PassOverMissing();
    void LoadScripts(XmlFile& meta);
    void LoadTextsAndHitOrder(XmlFile& meta);
    void PlaceLayer(Layer& layer, const std::string& name, Place place);
    void DropLayer(Layer& layer);

    // Each of these refers to those above it, so it is destroyed before them.
    std::vector<std::unique_ptr<Layer>> layers;
    std::vector<std::unique_ptr<ISpyLayerTextEffect>> layerTexts;
    std::vector<std::unique_ptr<SubLocationBase>> subLocations;
    std::vector<std::unique_ptr<Object>> ownObjects;

    std::vector<Layer*> leaving;   // to be dropped once they are idle
    std::vector<Layer*> hitFirst;  // tested for hits before the draw order
    bool hitsOnlyThose = false;
    std::set<std::string> removedNames;  // scripts may still name them
    ActionList finishActions;
    bool finishDisarmed = false;
    bool isReacting = false;
    bool loading = false;
};

}
