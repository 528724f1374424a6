#include "framework/app/demo/DemoRecorder.h"

#include <algorithm>
#include <cstdlib>

#include "framework/app/LumoAppBase.h"
#include "platform/system/Threads.h"

namespace Lumo {

using namespace demo_bits;

void DemoRecorder::Record(DemoCommand command, int value) {
    if (Begin(command)) stream.WriteNumBits(value, OfValue(command));
}

void DemoRecorder::RecordMouse(int x, int y) {
    const int dx = x - demoMouseX, dy = y - demoMouseY;
    const bool isNear = std::max(std::abs(dx), std::abs(dy)) < 1 << (cShortMove - 1);
    if (!Begin(isNear ? DemoCommand::MouseMove : DemoCommand::MousePosition)) return;
    constexpr int cFarthest = (1 << cPosition) - 1;
    demoMouseX = isNear ? x : std::clamp(x, 0, cFarthest);
    demoMouseY = isNear ? y : std::clamp(y, 0, cFarthest);
    stream.WriteNumBits(isNear ? dx : demoMouseX, isNear ? cShortMove : cPosition);
    stream.WriteNumBits(isNear ? dy : demoMouseY, isNear ? cShortMove : cPosition);
}

void DemoRecorder::RecordButton(bool down, int clickCode) {
    if (!Begin(DemoCommand::MouseButton)) return;
    stream.WriteNumBits(down, 1);
    stream.WriteNumBits(clickCode, cClickCode);
}

void DemoRecorder::RecordCharacter(char character) {
    if (!Begin(DemoCommand::Character)) return;
    stream.WriteNumBits(0, 1);
    stream.WriteByte(uint8_t(character));
}

void DemoRecorder::RecordDisplayState() {
    if (!Begin(DemoCommand::DisplayState)) return;
    stream.WriteBoolean(app.windowed);
    stream.WriteByte(uint8_t(app.refreshRate));
}

void DemoRecorder::RecordData(const Buffer& data) {
    if (!Begin(DemoCommand::SyncedData)) return;
    stream.WriteLong(data.GetDataLen());
    stream.WriteBytes(data.GetDataPtr(), data.GetDataLen());
}

void DemoRecorder::RecordHttpResult(int transfer, int result, const std::string& content) {
    if (!Begin(DemoCommand::HttpResult)) return;
    stream.WriteLong(transfer);
    stream.WriteByte(uint8_t(result));
    stream.WriteString(content);
}

void DemoRecorder::RecordEnd() {
    WriteDemoTimingBlip();
    WriteCode(DemoCommand::Filler);
}

bool DemoRecorder::Save() {
    file.randSeed = app.randSeed;
    file.productVersion = app.productVersion;
    file.demoEndUpdate = app.updateCount;
    return file.Write(app.demoFileName);
}

bool DemoRecorder::Begin(DemoCommand command) {
    if (!app.recordingDemo || !platform::IsMainThread()) return false;
    WriteDemoTimingBlip();
    WriteCode(command);
    return true;
}

void DemoRecorder::WriteDemoTimingBlip() {
    for (; app.updateCount - lastDemoCommandUpdate > cLongestDelay; lastDemoCommandUpdate += cLongestDelay) {
        stream.WriteNumBits(cLongestDelay, cDelay);
        WriteCode(DemoCommand::Filler);
    }
    stream.WriteNumBits(app.updateCount - lastDemoCommandUpdate, cDelay);
    lastDemoCommandUpdate = app.updateCount;
}

void DemoRecorder::WriteCode(DemoCommand command) {
    const bool isShort = int(command) >= cFirstShortCommand;
    stream.WriteNumBits(isShort, 1);
    stream.WriteNumBits(int(command), isShort ? 1 : cLongCode);
}

}
