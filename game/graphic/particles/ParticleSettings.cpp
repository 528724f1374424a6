#include "game/graphic/particles/ParticleSettings.h"

#include <algorithm>
#include <variant>

#include "framework/app/basics/TextUtils.h"
#include "game/graphic/XmlReaders.h"

namespace {

using Settings = ParticleSettings;
using Field = std::variant<int Settings::*, float Settings::*, bool Settings::*, std::string Settings::*>;

struct Attribute {
    const char* name;
    Field field;
    int choices = 0;  // valid numbers are 0 to choices - 1; others leave the built-in value
};

struct Section {
    const char* name;
    std::vector<Attribute> attributes;
};

const std::vector<Section>& Sections() {
#define FIELD(name) #name, &Settings::name
    static const std::vector<Section> sections{
        {"GeneralSettings",
         {{FIELD(name)},
          {FIELD(maxParticles)},
          {FIELD(timeForGenerate)},
          {FIELD(numGenerateParticle)},
          {FIELD(minLifeTime)},
          {FIELD(maxLifeTime)}}},
        {"VisualParams",
         {{FIELD(partType), 3},   {FIELD(posX)},          {FIELD(posY)},           {FIELD(startSize0)},
          {FIELD(startSize1)},    {FIELD(endSize)},       {FIELD(typeResp), 3},    {FIELD(quadRespSizeX)},
          {FIELD(quadRespSizeY)}, {FIELD(sphereRespRad)}, {FIELD(respMaskName)},   {FIELD(spriteName)},
          {FIELD(numAnimFrame)},  {FIELD(animSpeed)},     {FIELD(bRndStartFrame)}, {FIELD(blendType), 3},
          {FIELD(color1R)},       {FIELD(color1G)},       {FIELD(color1B)},        {FIELD(color1A)},
          {FIELD(color2R)},       {FIELD(color2G)},       {FIELD(color2B)},        {FIELD(color2A)},
          {FIELD(color3R)},       {FIELD(color3G)},       {FIELD(color3B)},        {FIELD(color3A)},
          {FIELD(dtColor)},       {FIELD(dtAlpha)}}},
        {"MovingAandDynamic",
         {{FIELD(startAngleMove0)},
          {FIELD(startAngleMove1)},
          {FIELD(startSpeed0)},
          {FIELD(startSpeed1)},
          {FIELD(acceleration0)},
          {FIELD(acceleration1)},
          {FIELD(posType), 2},
          {FIELD(speedRotation)},
          {FIELD(bRotateMoveVector)}}},
        {"GravityAndPhisic",
         {{FIELD(gravityForce)},
          {FIELD(windDirX)},
          {FIELD(windDirY)},
          {FIELD(windForce)},
          {FIELD(bDestroyForCollision)}}},
    };
#undef FIELD
    return sections;
}

void ReadInto(int& value, const XmlNode& node, const Attribute& attribute) {
    int read = node.GetInt(attribute.name);
    if (attribute.choices == 0 || (read >= 0 && read < attribute.choices)) value = read;
}
void ReadInto(float& value, const XmlNode& node, const Attribute& attribute) { value = node.GetFloat(attribute.name); }
void ReadInto(bool& value, const XmlNode& node, const Attribute& attribute) { value = node.GetBool(attribute.name); }
void ReadInto(std::string& value, const XmlNode& node, const Attribute& attribute) {
    value = node.GetString(attribute.name);
}

void WriteFrom(int value, const XmlNode& node, const char* name) { node.SetIntAttribute(name, value); }
void WriteFrom(float value, const XmlNode& node, const char* name) { node.SetFloatAttribute(name, value); }
void WriteFrom(bool value, const XmlNode& node, const char* name) { node.SetBoolAttribute(name, value); }
void WriteFrom(const std::string& value, const XmlNode& node, const char* name) { node.SetAttribute(name, value); }

// The first children, whatever their names: as many as the attribute "size" says.
template <class Use> void ForEachOfSize(const TiXmlElement* list, Use use) {
    int size = 0;
    if (list) list->QueryIntAttribute("size", &size);
    const TiXmlElement* child = list ? list->FirstChildElement() : nullptr;
    for (; child && size > 0; child = child->NextSiblingElement(), --size) use(child);
}

float ReadReal(const TiXmlElement* element, const char* name) {
    const char* text = element->Attribute(name);
    return text ? float(ParseReal(text)) : 0;
}

std::vector<Settings::Wall> ReadWalls(const TiXmlElement* list) {
    std::vector<Settings::Wall> walls;
    ForEachOfSize(list, [&](const TiXmlElement* line) {
        Settings::Wall& wall = walls.emplace_back();
        ForEachOfSize(line, [&](const TiXmlElement* point) {
            wall.push_back({ReadReal(point, "x"), ReadReal(point, "y")});
        });
    });
    return walls;
}

void WriteWalls(const std::vector<Settings::Wall>& walls, const XmlNode& list) {
    list.SetIntAttribute("size", int(walls.size()));
    for (const Settings::Wall& wall : walls) {
        XmlNode line = list.AddChild("line");
        line.SetIntAttribute("size", int(wall.size()));
        for (const FloatPoint& point : wall) {
            XmlNode child = line.AddChild("point");
            child.SetFloatAttribute("x", point.x);
            child.SetFloatAttribute("y", point.y);
        }
    }
}

}

bool ParticleSettings::Read(const XmlNode& emitter) {
    const auto& sections = Sections();
    if (!std::all_of(sections.begin(), sections.end(), [&](auto& section) { return emitter.HasChild(section.name); }))
        return false;
    for (const Section& section : sections) {
        XmlNode node = emitter.GetChild(section.name);
        for (const Attribute& attribute : section.attributes)
            std::visit([&](auto field) { ReadInto(this->*field, node, attribute); }, attribute.field);
    }
    collisionLines = ReadWalls(emitter.GetChild("GravityAndPhisic").GetChild("collisionList").GetElement());
    return true;
}

void ParticleSettings::Write(const XmlNode& emitter) const {
    for (const Section& section : Sections()) {
        XmlNode node = emitter.AddChild(section.name);
        for (const Attribute& attribute : section.attributes)
            std::visit([&](auto field) { WriteFrom(this->*field, node, attribute.name); }, attribute.field);
    }
    WriteWalls(collisionLines, emitter.GetChild("GravityAndPhisic").AddChild("collisionList"));
}
