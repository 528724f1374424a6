#include "framework/app/crash/CrashReporter.h"

#include <cinttypes>
#include <cstdio>
#include <cstdlib>

#include "framework/app/LumoAppBase.h"
#include "framework/app/basics/Helpers.h"
#include "framework/app/crash/CrashWindows.h"
#include "framework/app/crash/MapSymbols.h"
#include "framework/app/crash/StackListing.h"
#include "framework/app/demo/DemoRecorder.h"
#include "platform/system/Modules.h"
#include "platform/system/Process.h"

using platform::Fault;

namespace {

constexpr char cReportFile[] = "crash.txt", cShowArgument[] = "-showcrashreport";
constexpr int cExitCode = 70;

constexpr struct {
    uint32_t code;
    const char* name;
} cExceptions[] = {{0x40000005, "Segment Notification"},
                   {0x80000003, "Breakpoint"},
                   {0x80000004, "Single step"},
                   {0x00000000, "Wait 0"},
                   {0x00000080, "Abandoned Wait 0"},
                   {0x000000C0, "User APC"},
                   {0x00000102, "Timeout"},
                   {0x00000103, "Pending"},
                   {0x80000001, "Guard Page Violation"},
                   {0x80000002, "Data Type Misalignment"},
                   {0xC0000005, "Access Violation"},
                   {0xC0000006, "In Page Error"},
                   {0xC0000017, "No Memory"},
                   {0xC000001D, "Illegal Instruction"},
                   {0xC0000025, "Noncontinuable Exception"},
                   {0xC0000026, "Invalid Disposition"},
                   {0xC000008C, "Array Bounds Exceeded"},
                   {0xC000008D, "Float Denormal Operand"},
                   {0xC000008E, "Divide by Zero"},
                   {0xC000008F, "Float Inexact Result"},
                   {0xC0000090, "Float Invalid Operation"},
                   {0xC0000091, "Float Overflow"},
                   {0xC0000092, "Float Stack Check"},
                   {0xC0000093, "Float Underflow"},
                   {0xC0000094, "Integer Divide by Zero"},
                   {0xC0000095, "Integer Overflow"},
                   {0xC0000096, "Privileged Instruction"},
                   {0xC00000FD, "Stack Overflow"},
                   {0xC000013A, "Ctrl+C Exit"}};

// Allocates no memory.
struct ExceptionLine {
    explicit ExceptionLine(const Fault& fault) {
        const char* name = nullptr;
        for (const auto& known : cExceptions)
            if (known.code == fault.code) name = known.name;
        std::snprintf(text, sizeof text, "%s%s (code 0x%x) at address %016" PRIX64 " in thread %X\r\n",
                      name ? "Exception: " : "Unknown exception:", name ? name : "", fault.code, fault.ip,
                      fault.thread);
    }
    char text[128];
};

// What is left when the full report cannot be made.
void WriteBareReport(const Fault& fault) {
    char frames[platform::cMostFrames * 40] = "";
    size_t length = 0;
    FollowFramePointers(fault, [&](uint64_t ip, uint64_t frame) {
        length += size_t(
            std::snprintf(frames + length, sizeof frames - length, "%016" PRIX64 "  %016" PRIX64 "\r\n", ip, frame));
    });
    const ExceptionLine line(fault);
    platform::WriteFileBare(cReportFile, {line.text, "\r\n", frames});
    platform::LeaveNote({{"", 1}, line.text, "\r\n", frames});
}

std::string RegisterLines(const Fault& fault) {
    const auto word = [](const char* name, uint64_t value) { return StrFormat("%s:%016" PRIX64, name, value); };
    return word("RAX", fault.ax) + word(" RBX", fault.bx) + word(" RCX", fault.cx) + word(" RDX", fault.dx) +
           word(" RSI", fault.si) + word(" RDI", fault.di) + "\r\n" + word("RIP", fault.ip) + word(" RSP", fault.sp) +
           word("  RBP", fault.bp) + "\r\n" +
           StrFormat("CS:%04X SS:%04X DS:%04X ES:%04X FS:%04X GS:%04X\r\nFlags:%08X\r\n\r\n", fault.cs, fault.ss,
                     fault.ds, fault.es, fault.fs, fault.gs, unsigned(fault.flags));
}

std::string GetSystemInfo(const Lumo::LumoAppBase* app) {
    std::string lines = "System: " + platform::SystemName() + "\r\n";
    if (app && platform::LoadModule("ddraw.dll")) lines += "DDraw Ver: " + platform::DisplayDriver() + "\r\n";
    if (app && platform::LoadModule("dsound.dll")) lines += "DSound Ver: " + platform::SoundDriver() + "\r\n";
    return lines;
}

void AskApplication(Lumo::LumoAppBase& app, CrashReport& report) {
    if (const std::string info = app.GetCrashInfo(); !info.empty()) report.errorText += "\r\n" + info;
    if (!app.playingDemo) report.clipboardText = report.errorText;
    report.productName = app.productName;
    report.productVersion = app.productVersion;
    app.GetReportFields(report.fields);
}

// Returns the demo that shows what led to the crash, if any.
std::string SaveDemo(Lumo::LumoAppBase& app) {
    if (app.recordingDemo) {
        app.demoRecorder->RecordEnd();
        app.WriteDemoFile();
    }
    const std::string own = app.GetCrashDemoFile();
    return own.empty() && app.recordingDemo ? app.demoFileName : own;
}

}

void CrashReporter::Install() {
    if (const auto arguments = platform::Arguments(); arguments.size() == 2 && arguments[1] == cShowArgument) {
        ShowErrorWindow(CrashReport::Unpack(platform::TakeNote()));
        std::fflush(nullptr);
        std::_Exit(cExitCode);
    }
    platform::HookFaults(WriteBareReport, OnUnhandledException, cShowArgument);
    std::atexit(Uninstall);
}

void CrashReporter::Uninstall() { platform::UnhookFaults(); }

CrashReport CrashReporter::GenerateReport(const Fault& fault) {
    const std::optional<ImageHlp> symbols = LoadImageHlp();
    const platform::LogicalAddress place = GetLogicalAddress(fault.ip);
    std::string stack = symbols ? ImageHlpStackWalk(*symbols, fault) : "";
    if (stack.empty()) stack = FramePointerStackWalk(symbols, fault);

    CrashReport report;
    report.server = reportServer;
    report.errorTitle = "Exception at " + ToText(place);
    report.errorText = ExceptionLine(fault).text + ("Module: " + place.module) +
                       "\r\nLogical Address: " + ToText(place) + "\r\n\r\n" + stack + "\r\n" + RegisterLines(fault) +
                       GetSystemInfo(gLumoAppBase);
    if (gLumoAppBase) AskApplication(*gLumoAppBase, report);
    if (symbols) ResolveMapSymbols(report.errorText, symbols->UnDecorateSymbolName);
    return report;
}

// Each step is riskier than the one before, so each first saves what is known by then.
void CrashReporter::OnUnhandledException(const Fault& fault) {
    CrashReport report = GenerateReport(fault);
    platform::WriteFileBare(cReportFile, {report.errorText, "\n"});
    platform::LeaveNote({report.Pack()});
    if (!gLumoAppBase) return;
    report.attachmentPath = SaveDemo(*gLumoAppBase);
    platform::LeaveNote({report.Pack()});
}
