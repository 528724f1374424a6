// Makes a particle file from a text that says only what is special about its emitters. All other settings get their
// defaults, since the game reads a missing one as 0.
//
//   ParticleMaker ps/sparks.ps sparks.txt
//
// Each line of the text is a setting and its values, "#" begins a comment:
//
//   mandatory                  drawn even for players who want no decoration
//   emitter Sparks             the settings below it are its own
//   maxParticles 40
//   startSize 8 20             both startSize0 and startSize1; "pos 3 4" is posX and posY
//   color1 1 0.8 0.4 0         color1R, color1G, color1B and color1A
#include <cstdio>
#include <fstream>
#include <sstream>
#include <string>
#include <vector>

#include "framework/app/xml/XmlFile.h"
#include "game/graphic/particles/ParticleSettings.h"

namespace {

using Texts = std::vector<std::string>;

// What the name of a setting may end in, for one, two or four values.
const std::vector<Texts> cEndings{{""}, {"0", "1"}, {"X", "Y"}, {"R", "G", "B", "A"}};

TiXmlElement* FindSection(const XmlNode& emitter, const std::string& attribute) {
    TiXmlElement* section = emitter.IsValid() ? emitter.GetElement()->FirstChildElement() : nullptr;
    while (section && !section->Attribute(attribute)) section = section->NextSiblingElement();
    return section;
}

// False without such a setting.
bool Set(const XmlNode& emitter, const std::string& name, const Texts& values) {
    for (const Texts& endings : cEndings) {
        TiXmlElement* section = FindSection(emitter, name + endings[0]);
        if (!section || endings.size() != values.size()) continue;
        for (size_t i = 0; i < values.size(); ++i) section->SetAttribute(name + endings[i], values[i]);
        return true;
    }
    return false;
}

XmlNode AddEmitter(const XmlNode& root, const std::string& name) {
    XmlNode emitter = root.AddChild("ParticleEmitter");
    ParticleSettings settings;
    settings.name = name;
    settings.Write(emitter);
    return emitter;
}

}

int main(int count, char** arguments) {
    if (count != 3) {
        std::fputs("ParticleMaker OUTPUT SOURCE\n", stderr);
        return 2;
    }
    std::ifstream source(arguments[2]);
    if (!source) {
        std::fprintf(stderr, "Cannot read %s\n", arguments[2]);
        return 1;
    }
    XmlFile file;
    XmlNode root = file.AddChild("Particles"), emitter;
    root.SetBoolAttribute("mandatory", false);
    std::string line;
    for (int number = 1; std::getline(source, line); ++number) {
        std::istringstream words(line.substr(0, line.find('#')));
        std::string name, value;
        Texts values;
        if (!(words >> name)) continue;
        while (words >> value) values.push_back(value);

        if (name == "mandatory") {
            root.SetBoolAttribute("mandatory", true);
        } else if (name == "emitter" && values.size() == 1) {
            emitter = AddEmitter(root, values[0]);
        } else if (!Set(emitter, name, values)) {
            std::fprintf(stderr, "%s:%d: no setting \"%s\" with %zu values\n", arguments[2], number, name.c_str(),
                         values.size());
            return 1;
        }
    }
    if (file.SaveAs(arguments[1])) return 0;
    std::fprintf(stderr, "Cannot write %s\n", arguments[1]);
    return 1;
}
