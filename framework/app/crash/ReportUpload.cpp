#include "framework/app/crash/ReportUpload.h"

#include "framework/app/crash/HttpAddress.h"
#include "framework/app/files/Pak.h"

namespace {

const std::string cBoundary = "---------------------------7d3e1f30eec";

std::string FormField(const std::string& name, const std::string& value, const std::string& moreHeader = "") {
    return "--" + cBoundary + "\r\nContent-Disposition: form-data; name=\"" + name + "\"" + moreHeader + "\r\n\r\n" +
           value + "\r\n";
}

std::string MakeBody(const CrashReport& report, const std::string& description) {
    std::string body;
    for (const auto& [name, value] : report.fields) body += FormField(name, value);
    body += FormField("prod", report.productName) + FormField("version", report.productVersion) +
            FormField("usertext", description) + FormField("errortitle", report.errorTitle) +
            FormField("errortext", report.errorText);
    if (!report.attachmentPath.empty()) {
        std::string demo;
        PakReadAll(report.attachmentPath, demo);
        body += FormField("demofile", demo, "; filename=\"hollin.dmo\"\r\nContent-Type: application/octet-stream");
    }
    return body + "--" + cBoundary + "--\r\n";
}

}

std::string MakeReportRequest(const CrashReport& report, const std::string& description) {
    const std::string body = MakeBody(report, description);
    return "POST /quorran_error.php HTTP/1.1\r\nContent-Type: multipart/form-data; boundary=" + cBoundary +
           "\r\nUser-Agent: Mozilla/4.0 (compatible; hollin)\r\nHost: " + Lumo::ParseUrl(report.server).hostAndPort +
           "\r\nContent-Length: " + std::to_string(body.size()) + "\r\nConnection: close\r\n\r\n" + body;
}
