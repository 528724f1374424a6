#include "framework/app/crash/CrashWindows.h"

#include <cstdio>
#include <optional>

#include "framework/app/crash/HTTPTransfer.h"
#include "framework/app/crash/ReportUpload.h"
#include "platform/forms/Form.h"
#include "platform/window/Boxes.h"

using Lumo::HTTPTransfer;
using platform::Form;
using platform::FormControl;
using platform::PointFont;

namespace {

constexpr char cHeading[] = "An unexpected error has occured!";
constexpr char cRequest[] = "Please help out by providing as much information as you can about this crash.";
constexpr char cFailure[] = "Failed to connect to server.";

// The error window and the details window: a heading, a large text, and buttons to go on and to leave.
struct Page {
    const char* title;
    int position;
    const char* heading;
    FormControl::Kind textKind;
    std::string text;
    const char* goOn;  // null: no such button
    const char* leave;
};

// Returns the large text when the user goes on.
std::optional<std::string> ShowPage(const Page& page, bool mayGoOn) {
    const platform::FontDescription bold = PointFont("Arial", 9, true);
    Form form(page.title, {page.position, page.position, 400, 300});
    form.Add(FormControl::Label, page.heading, {8, 8, 384, 84}, bold);
    FormControl& text = form.Add(page.textKind, page.text, {8, 92, 384, 168}, PointFont("Courier New", 8));
    text.limit = 8191;
    std::optional<std::string> result;
    const auto goOn = [&] {
        result = text.Text();
        form.Close();
    };
    if (page.goOn) form.Add(FormControl::Button, page.goOn, {8, 268, 188, 24}, bold, goOn).enabled = mayGoOn;
    const platform::Box place = page.goOn ? platform::Box{204, 268, 188, 24} : platform::Box{8, 268, 384, 24};
    form.Add(FormControl::Button, page.leave, place, bold, form.onCloseBox);
    form.Run();
    return result;
}

std::optional<std::string> ShowDetailsWindow() {
    return ShowPage({"Error Details", 80, cRequest, FormControl::TextEdit, "", "Continue", "Abort"}, true);
}

void ShowProgressWindow(const CrashReport& report, const std::string& description) {
    HTTPTransfer transfer;
    const auto submit = [&] { transfer.Send(report.server, MakeReportRequest(report, description)); };
    Form form("Submitting Report", {64, 64, 240, 64});
    FormControl& progress =
        form.Add(FormControl::Label, "Please Wait", {24, 10, 224, 24}, PointFont("Tahoma", 10, true));
    form.onCloseBox = [&] { transfer.Abort(); };
    form.Add(FormControl::Button, "Abort", {72, 36, 96, 22}, PointFont("Tahoma", 8), form.onCloseBox);
    form.AddTimer(20, [&] {
        const HTTPTransfer::Result result = transfer.GetResult();
        if (result == HTTPTransfer::InProgress) return;
        const bool hasFailed = result != HTTPTransfer::Finished && result != HTTPTransfer::Aborted;
        const bool retries = hasFailed && platform::MessageBox(nullptr, cFailure, "Connection Failed",
                                                               platform::BoxRetryCancel) == platform::AnswerRetry;
        retries ? submit() : form.Close();
    });
    form.AddTimer(1000, [&progress, ticks = 0]() mutable {
        progress.SetText(++ticks % 10 == 0 ? "Please Wait" : progress.Text() + " .");
    });
    submit();
    form.Run();
}

}

void ShowErrorWindow(const CrashReport& report) {
    std::fprintf(stderr, "%s\n%s\n", cHeading, report.errorText.c_str());  // there may be no display
    if (!report.clipboardText.empty()) platform::SetClipboardText(report.clipboardText);
    const char* send = report.server.empty() ? nullptr : "Send Report";
    const Page page{"Fatal Error!", 64, cHeading, FormControl::Report, report.errorText, send, "Close Now"};
    if (!ShowPage(page, !report.productName.empty())) return;
    if (const auto description = ShowDetailsWindow()) ShowProgressWindow(report, *description);
}
