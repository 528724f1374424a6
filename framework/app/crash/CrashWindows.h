#pragma once
#include "framework/app/crash/CrashReport.h"

// Shows the report until it is closed. Where there is a server, the player may add some words and send it.
void ShowErrorWindow(const CrashReport& report);
