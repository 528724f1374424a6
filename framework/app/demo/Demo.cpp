#include "framework/app/LumoAppBase.h"
#include "framework/app/basics/Helpers.h"
#include "framework/app/demo/DemoPlayer.h"
#include "framework/app/demo/DemoRecorder.h"

// The application's side of recorded runs.
namespace Lumo {

bool LumoAppBase::ReadDemoFile(std::string& error) {
    if (!demoPlayer->file.Read(demoFileName, productVersion, error)) return false;
    randSeed = demoPlayer->file.randSeed;
    return true;
}

void LumoAppBase::WriteDemoFile() {
    if (recordingDemo && !demoRecorder->Save())
        OutputDebugF("The demo cannot be written to %s\n", demoFileName.c_str());
}

void LumoAppBase::SyncData(Buffer& data) {
    if (playingDemo) demoPlayer->TakeData(data);
    else demoRecorder->RecordData(data);
}

void LumoAppBase::SyncString(std::string& text) {
    if (!playingDemo && !recordingDemo) return;  // a demo holds only the start of a very long text
    Buffer data;
    data.WriteString(text);
    SyncData(data);
    text = data.ReadString();
}

void LumoAppBase::SyncBool(bool& flag) {
    Buffer data;
    data.WriteBoolean(flag);
    SyncData(data);
    flag = data.ReadBoolean();
}

}
