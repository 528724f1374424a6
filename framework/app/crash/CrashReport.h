#pragma once
#include <map>
#include <string>

// Everything that a crashed program leaves for the one that shows its report.
struct CrashReport {
    std::string Pack() const;
    static CrashReport Unpack(
        const std::string& packed);  // texts with a zero after each, in this order; any may be missing

    std::string errorTitle;
    std::string errorText;
    std::string clipboardText;  // empty: the clipboard stays as it is
    std::string server;         // empty: it cannot be sent
    std::string productName;    // empty: there was no application
    std::string productVersion;
    std::string attachmentPath;                 // a demo of the run; empty without one
    std::map<std::string, std::string> fields;  // the application's own, for the server
};
