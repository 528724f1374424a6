#include "game/boards/tips/Lesson.h"

#include "framework/app/diagnosis/TellProblem.h"
#include "framework/app/xml/XmlFile.h"
#include "game/graphic/XmlReaders.h"
#include "game/shell/texts/Texts.h"

namespace {

ToolTipSide ReadSide(const XmlNode& frame) {
    using enum ToolTipSide;
    const bool mirrored = frame.GetBool("mirrored");
    if (frame.GetBool("vertical")) return mirrored ? Top : Bottom;
    return mirrored ? Right : Left;
}

ToolTipFrames ReadToolTipFrames(const XmlNode& element, const Texts& texts) {
    ToolTipFrames group{ReadXmlRect(element.GetChild("spot"), "x", "y", "w", "h"), {}};
    for (XmlNode frame = element.GetChild("Frame"); frame.IsValid(); frame.Next())
        group.frames.push_back({.text = ReadLocalizedAttribute(texts, frame, "text"),
                                .point = ReadXmlIntPair(frame, "x", "y"),
                                .size = ReadXmlIntPair(frame, "w", "h"),
                                .side = ReadSide(frame),
                                .event = frame.GetString("event"),
                                .timedOnly = frame.GetBool("timed_only"),
                                .needSpotClick = frame.GetBool("needSpotClick")});
    return group;
}

Lesson ReadLesson(const XmlNode& sequence, const Texts& texts) {
    Lesson lesson{.name = sequence.GetString("name"),
                  .reset = sequence.GetBool("reset"),
                  .useSubtype = sequence.GetBool("use_subtype"),
                  .always = sequence.GetBool("always"),
                  .noSkip = sequence.GetBool("no_skip"),
                  .groups = {}};
    for (XmlNode group = sequence.GetChild("Frames"); group.IsValid(); group.Next())
        lesson.groups.push_back(ReadToolTipFrames(group, texts));
    return lesson;
}

}

int Lesson::CountFrames() const {
    int count = 0;
    for (const ToolTipFrames& group : groups) count += int(group.frames.size());
    return count;
}

// References are followed only once; otherwise a file that refers to itself would be read for ever.
std::vector<Lesson> ReadLessons(const XmlNode& sequence, const Texts& texts) {
    if (!sequence.HasAttribute("path") || !sequence.HasAttribute("name")) return {ReadLesson(sequence, texts)};
    const std::string name = sequence.GetString("name");
    XmlFile file(sequence.GetString("path"));
    std::vector<Lesson> lessons;
    for (const char* section : {"Help", "Tutorial"})
        for (XmlNode other = file.GetChild(section).GetChild("Sequence"); other.IsValid(); other.Next())
            if (other.GetString("name") == name) lessons.push_back(ReadLesson(other, texts));
    if (lessons.empty()) TellProblem(sequence, "the file that it names has no sequence \"" + name + "\"");
    return lessons;
}
