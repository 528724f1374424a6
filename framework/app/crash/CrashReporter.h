#pragma once
#include <string>

#include "framework/app/crash/CrashReport.h"
#include "platform/crash/Fault.h"

// Leaves "crash.txt" when the program breaks, and shows it. A broken program cannot be trusted with a window, so it
// only writes (CrashReporter, StackListing, MapSymbols) and is then started anew to show and send (CrashWindows,
// ReportUpload).
class CrashReporter {
public:
    // Comes first in main. If the program was started to show a report, this shows it and does not return.
    static void Install();
    static void Uninstall();

    static CrashReport GenerateReport(const platform::Fault& fault);

    static inline std::string reportServer;  // "host[:port]"; while it is empty, nothing can be sent

private:
    static void OnUnhandledException(const platform::Fault& fault);
};
