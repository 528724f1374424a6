#pragma once

// What a developer can find out about the pictures of the running program. Files go to the player's data folder.
namespace Lumo {

class LumoAppBase;

void TakeScreenshot(LumoAppBase& app);  // "_screenshots/imageN.png"
void ShowVideoStats(LumoAppBase& app);
void DumpImages(LumoAppBase& app);  // "_dump/imagelist.html": every picture in memory, and what it takes

}
