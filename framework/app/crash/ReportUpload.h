#pragma once
#include <string>

#include "framework/app/crash/CrashReport.h"

// The HTTP request that takes a report, and what the player has to say about it, to the report's server.
std::string MakeReportRequest(const CrashReport& report, const std::string& description);
