#include "framework/display/accelerated/D3DInterface.h"

#include "framework/app/basics/Helpers.h"
#include "framework/app/files/SettingsStore.h"

namespace Lumo {

std::atomic<bool> gD3DRenderTargetFailed{false};
std::string gD3DLastError;

bool D3DInterface::CheckError(platform::Result result, const std::string& what) {
    if (!platform::Failed(result)) return false;
    gD3DLastError = what + ": " + GetDirectXErrorString(result);
    // Written directly, so that no demo records it: a fault of this machine is not part of a run.
    WriteSetting("Test3D\\RuntimeError", gD3DLastError);
    return true;
}

}
