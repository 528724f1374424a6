#pragma once
#include <atomic>
#include <optional>
#include <string>

#include "framework/app/demo/DemoCommand.h"
#include "framework/app/demo/DemoFile.h"
#include "platform/window/Window.h"

namespace Lumo {

class LumoAppBase;

// Feeds a recording to the application, each command in the update in which it was recorded.
class DemoPlayer {
public:
    explicit DemoPlayer(LumoAppBase& app) : app(app) {}

    // For the main loop.
    void ProcessDemo();         // applies all that is due; nothing unless the application plays a demo
    bool AllowsUpdate() const;  // not while a command is due, nor after the last one
    bool HasLoadingCompleted() const { return demoLoadingCompleted; }
    bool IsOver() const;
    platform::Place Mouse() const { return mouse; }  // from any thread

    // For callers that recorded a result. Where the recording has none at this point, what they pass stays as it is.
    void TakeDisplayState();
    bool TakeSettingsResult();
    void TakeData(Buffer& data);
    bool TakeHttpResult(int transfer, int& result, std::string& content);

    DemoFile file;

private:
    bool PrepareDemoCommand();  // whether the next command is due
    bool IsDue(DemoCommand wanted);
    bool Take(DemoCommand wanted);
    void Apply(DemoCommand command);
    void ApplyMouse(DemoCommand command);
    void ApplyActivation(bool active);
    void ApplyMinimized(bool minimized);
    void ApplyDisplayState();
    void ReadData(Buffer& data);
    int Read(int bits) { return stream.ReadNumBits(bits, false); }
    int ReadSigned(int bits) { return stream.ReadNumBits(bits, true); }

    LumoAppBase& app;
    Buffer& stream = file.demoBuffer;
    std::optional<DemoCommand> pending;  // read up to its payload
    std::optional<int> pendingTransfer;  // the first value of a pending HttpResult, once somebody has looked at it
    int lastDemoCommandUpdate = 0;       // of the pending command, else of the last one
    bool demoLoadingCompleted = false;
    std::atomic<platform::Place> mouse{platform::Place{}};
};

}
