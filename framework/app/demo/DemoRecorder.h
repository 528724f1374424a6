#pragma once
#include <string>

#include "framework/app/demo/DemoCommand.h"
#include "framework/app/demo/DemoFile.h"

namespace Lumo {

class LumoAppBase;

// Records input, and results that a replay cannot reproduce, with the update in which they came.
// It records nothing unless the application is recording, and nothing that other threads do.
class DemoRecorder {
public:
    explicit DemoRecorder(const LumoAppBase& app) : app(app) {}

    void Record(DemoCommand command, int value = 0);  // those with one plain value, or none
    void RecordMouse(int x, int y);
    void RecordButton(bool down, int clickCode);
    void RecordCharacter(char character);
    void RecordDisplayState();
    void RecordData(const Buffer& data);
    void RecordHttpResult(int transfer, int result, const std::string& content);

    void RecordEnd();  // from any thread: lets a playback run up to the present update
    bool Save();

    DemoFile file;

private:
    bool Begin(DemoCommand command);  // false when nothing is recorded
    void WriteDemoTimingBlip();
    void WriteCode(DemoCommand command);

    const LumoAppBase& app;
    Buffer& stream = file.demoBuffer;
    int lastDemoCommandUpdate = 0;
    int demoMouseX = 0, demoMouseY = 0;
};

}
