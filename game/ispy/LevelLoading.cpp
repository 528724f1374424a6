#include <algorithm>
#include <utility>

#include "framework/app/LumoAppBase.h"
#include "framework/app/basics/Helpers.h"
#include "framework/app/diagnosis/TellProblem.h"
#include "framework/app/xml/XmlFile.h"
#include "game/graphic/SoundList.h"
#include "game/ispy/Condition.h"
#include "game/ispy/Level.h"
#include "game/ispy/SceneReaders.h"
#include "game/ispy/closeups/CreateSubLocation.h"
#include "game/ispy/effects/ISpyLayerTextEffect.h"
#include "game/ispy/effects/MovePaths.h"
#include "game/ispy/layers/EffectLayer.h"
#include "game/ispy/layers/LayerGroup.h"
#include "game/ispy/layers/NullLayer.h"
#include "game/ispy/objects/EffectObject.h"
#include "platform/system/Time.h"

namespace ispy {

// A name can only refer to what was read before it, so the order of these steps is part of the files' format.
bool Level::Load(const std::string& levelPath, XmlFile& meta, bool startObjects) {
    const uint32_t start = platform::Milliseconds();
    path = levelPath;
    const std::string metaPath = ReplaceExtension(path, "_meta.xml");
    if (gLumoAppBase) gLumoAppBase->WriteToLogFile("load " + path + ", " + metaPath);
    meta.Load(metaPath);
    XmlFile file(path);
    if (!meta.IsLoaded() || !file.IsLoaded()) return false;
    loading = true;
    LoadSoundList(meta.GetChild("Sounds"));
    LoadLayers(file, meta);
    LoadEffects(meta);
    LoadObjects(meta);
    LoadTasks(meta);
    PassOverMissing();
    flags.changed = false;
    LoadScripts(meta);
    LoadTextsAndHitOrder(meta);
    LoadLayout(file, meta);
    if (startObjects) StartObjects();
    loading = false;
    if (gLumoAppBase)
        gLumoAppBase->WriteToLogFile(
            StrFormat("loading %s - %d (%d) msec", path.c_str(), int(platform::Milliseconds() - start), 0));
    return true;
}

void Level::LoadLayers(XmlFile& file, XmlFile& meta) {
    offset = ReadScenePoint((meta.HasChild("Offset") ? meta : file).GetChild("Offset"), "x", "y");
    for (XmlNode node = file.GetChild("Layer"); node.IsValid(); node.Next())
        InsertLayer(std::make_unique<Layer>())->Load(node, offset);
    for (XmlNode node = meta.GetChild("Group"); node.IsValid(); node.Next())
        InsertLayer(std::make_unique<LayerGroup>(node, *this));
}

void Level::LoadEffects(XmlFile& meta) {
    const auto paths = std::make_shared<MovePaths>();
    for (XmlNode node = meta.GetChild("Effect"); node.IsValid(); node.Next()) {
        if (node.HasAttribute("layer")) {
            auto object = std::make_unique<EffectObject>(*this, node, RequireLayer(node, "layer"), offset, paths);
            object->StartOwnEffects();
            AddObject(std::move(object));
            continue;
        }
        const Place place = node.HasAttribute("before") ? Before : node.HasAttribute("after") ? After : OnTop;
        const char* neighbour = place == Before ? "before" : "after";
        if (place != OnTop) RequireLayer(node, neighbour);
        InsertLayer(std::make_unique<EffectLayer>(), node.GetString(neighbour), place)->Load(node, offset);
    }
}

// Checks plain names of items only: "*" begins a task's name, and "," a list.
void Level::CheckItems(const XmlNode& apply) const {
    const auto isName = [](const char* key) { return *key && *key != '*' && *key != ','; };
    if (isName(apply.GetString("object"))) RequireObject(apply, "object");
    for (XmlNode item = apply.GetChild("Object"); item.IsValid(); item.Next())
        if (isName(item.GetString("name"))) RequireObject(item, "name");
}

void Level::LoadObjects(XmlFile& meta) {
    for (XmlNode node = meta.GetChild("Object"); node.IsValid(); node.Next())
        AddObject(std::make_unique<Object>(*this))->Load(node);
    for (XmlNode node = meta.GetChild("Object"); node.IsValid(); node.Next()) CheckItems(node.GetChild("Apply"));
    for (XmlNode node = meta.GetChild("SubLocation"); node.IsValid(); node.Next()) {
        Object* gate = node.HasAttribute("gate") ? RequireObject(node, "gate") : nullptr;
        if (auto subLocation = CreateSubLocation(node, gate, *this)) subLocations.push_back(std::move(subLocation));
        else TellProblem(node, std::string("there is no close-up of the type \"") + node.GetString("type") + "\"");
    }
}

void Level::LoadTasks(XmlFile& meta) {
    for (XmlNode node = meta.GetChild("Task"); node.IsValid(); node.Next()) {
        Object* object = node.HasAttribute("object") ? RequireObject(node, "object") : nullptr;
        tasks.push_back(
            {node.GetString("name"), object, node.GetBool("hidden"), node.GetBool("blocker"), node.GetBool("story")});
    }
    for (XmlNode node = meta.GetChild("Dependency"); node.IsValid(); node.Next()) {
        Dependency& dependency = dependencies[node.GetString("task")];
        dependency = {ReadCondition(node, "flags"), {}, node.GetString("next"), node.GetInt("priority")};
        Tokenize(dependency.tasks, node.GetString("tasks"), " .,;|");
    }
}

// What cannot be seen cannot be found or used. It counts as done, so that whatever waits for it goes on.
void Level::PassOverMissing() {
    std::vector<std::string> names;
    for (Object* object : objects)
        if (object->isMissing && std::exchange(object->isTaskObject, false)) names.push_back(object->taskName);
    std::erase_if(tasks, [&names](const Task& task) {
        const bool isMissing = task.object && task.object->isMissing;
        if (isMissing) names.push_back(task.name);
        return isMissing;
    });
    for (const std::string& name : names)
        if (!HasTask(name)) flags.SetFlags("[" + name + "_completed]");
}

bool Level::HasTask(const std::string& name) const {
    const auto isFoundFor = [&name](const Object* object) { return object->isTaskObject && object->taskName == name; };
    return std::ranges::any_of(objects, isFoundFor) || std::ranges::count(tasks, name, &Task::name) > 0;
}

void Level::LoadScripts(XmlFile& meta) {
    ReadActions(meta.GetChild("StartActions"), levelObject, levelObject.clickActions);
    ReadActions(meta.GetChild("FinishActions"), levelObject, finishActions);
    AddObject(std::make_unique<Object>(*this, "[top]"))->AddState(*InsertLayer(std::make_unique<NullLayer>("[top]")));
}

void Level::LoadTextsAndHitOrder(XmlFile& meta) {
    for (XmlNode node = meta.GetChild("LayerText"); node.IsValid(); node.Next())
        if (Layer* layer = RequireLayer(node, "layer"))
            layerTexts.emplace_back(std::make_unique<ISpyLayerTextEffect>(node))->SetLayer(layer);
    const XmlNode list = meta.GetChild("SpecialIntersectionList");
    hitsOnlyThose = list.GetBool("strict");
    for (XmlNode node = list.GetChild("Layer"); node.IsValid(); node.Next())
        if (Layer* layer = RequireLayer(node, "name")) hitFirst.push_back(layer);
}

}
