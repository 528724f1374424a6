#include <gmock/gmock.h>

#include <thread>

#include <netinet/in.h>
#include <sys/socket.h>
#include <unistd.h>

#include "framework/app/crash/CrashWindows.h"
#include "framework/app/crash/HTTPTransfer.h"
#include "framework/app/demo/DemoPlayer.h"
#include "framework/app/demo/DemoRecorder.h"
#include "platform/forms/Form.h"
#include "platform/system/Threads.h"
#include "platform/window/Boxes.h"
#include "platform/window/Keys.h"
#include "tests/app/TestApp.h"

using Lumo::HTTPTransfer;
using platform::Form;
using testing::HasSubstr;

namespace {

const std::string cOk = "HTTP/1.1 200 OK\r\n";

// Answers one request after another on the loopback address; "|" in an answer is a pause, and "..." never ends.
class Server {
public:
    explicit Server(std::vector<std::string> answers) {
        sockaddr_in place{AF_INET, 0, {htonl(INADDR_LOOPBACK)}, {}};
        socklen_t size = sizeof place;
        EXPECT_EQ(bind(listener, reinterpret_cast<sockaddr*>(&place), size) + listen(listener, 4), 0);
        getsockname(listener, reinterpret_cast<sockaddr*>(&place), &size);
        address = "127.0.0.1:" + std::to_string(ntohs(place.sin_port));
        thread = std::thread([this, answers] {
            for (const std::string& answer : answers) Serve(accept(listener, nullptr, nullptr), answer);
        });
    }
    ~Server() { Finish(); }

    std::string Finish() {  // returns the last request
        if (!thread.joinable()) return request;
        shutdown(listener, SHUT_RDWR);
        thread.join();
        close(listener);
        return request;
    }

    std::string address;

private:
    void Serve(int client, const std::string& answer) {
        char byte;
        for (request.clear(); !request.ends_with("--\r\n") && read(client, &byte, 1) == 1;) request += byte;
        std::istringstream pieces(answer);
        for (std::string piece; std::getline(pieces, piece, '|'); usleep(pieces.eof() ? 0 : 120000))
            send(client, piece.data(), piece.size(), MSG_NOSIGNAL);
        while (answer == "..." && read(client, &byte, 1) == 1) {
        }
        close(client);
    }

    const int listener = socket(AF_INET, SOCK_STREAM, 0);
    std::string request;
    std::thread thread;
};

HTTPTransfer::Result Exchange(HTTPTransfer& transfer, const std::string& address) {
    transfer.Send(address, "request--\r\n");
    transfer.WaitUntilDone();
    return transfer.GetResult();
}

class UploadTest : public testing::Test {
protected:
    ~UploadTest() override {
        platform::DriveForms({});
        platform::AnswerBoxes({});
    }

    static void Click(Form& form, const std::string& button) {
        for (const auto& control : form.controls)
            if (control.Text() == button) form.Click({control.box.x + 5, control.box.y + 5});
    }
    void SendThroughTheWindows(const Server& server, std::function<void(Form&)> whileSending) {
        report.server = "http://" + server.address + "/elsewhere";
        platform::DriveForms([&](Form& form) {
            form.Type("I did");
            form.Press(platform::KeyReturn);
            form.Type("nothing");
            Click(form, "Send Report");
            Click(form, "Continue");
            if (form.title == "Submitting Report") whileSending(form);
        });
        ShowErrorWindow(CrashReport::Unpack(report.Pack()));
    }

    TempFolder folder;
    CrashReport report{"title", "the report", "for the clipboard", "", "Game", "1.2", "run.dmo", {{"level", "7"}}};
};

}

TEST(HttpThreadTest, ReadsEveryKindOfAnswer) {
    const std::string chunked = cOk + "transfer-encoding: Chunked\r\n\r\n";
    const struct {
        std::string answer;
        HTTPTransfer::Result result;
        const char* content;
    } cases[] = {{cOk + "Content-Length: 5\r\n\r\nhello and more", HTTPTransfer::Finished, "hello"},
                 {"HTTP/1.|0 200 OK\r|\n\r\nslow|ly", HTTPTransfer::Finished, "slowly"},
                 {chunked + "3\r\nabc|\r\nA; note\r\n01234|56789\r\n0\r\n", HTTPTransfer::Finished, "abc0123456789"},
                 {cOk + "Content-Length: 50\r\n\r\ncut", HTTPTransfer::Finished, "cut"},
                 {"HTTP/1.1 404 Not Found\r\n\r\nbody", HTTPTransfer::NotFound, ""},
                 {"HTTP/1.1 500 Oh\r\n\r\nbody", HTTPTransfer::BadStatus, ""},
                 {"", HTTPTransfer::SocketError, ""},
                 {"no\r\n\r\nstatus", HTTPTransfer::SocketError, ""},
                 {chunked + "FFFFFFFFF\r\nabc", HTTPTransfer::SocketError, ""},
                 {cOk + "\r\n" + std::string(2000000, 'x'), HTTPTransfer::SocketError, ""}};
    HTTPTransfer transfer;
    for (const auto& [answer, result, content] : cases) {
        const Server server({answer});
        EXPECT_EQ(Exchange(transfer, server.address), result) << answer.substr(0, 80);
        EXPECT_EQ(transfer.GetContent(), content);
    }
}

TEST(HttpThreadTest, SaysWhyItCannotConnect) {
    HTTPTransfer transfer;
    EXPECT_EQ(transfer.GetResult(), HTTPTransfer::Idle);
    Server server({cOk + "\r\n"});
    EXPECT_EQ(Exchange(transfer, "https://" + server.address), HTTPTransfer::NoConnection);
    EXPECT_EQ(Exchange(transfer, "127.0.0.1:65616"), HTTPTransfer::NoConnection);
    EXPECT_EQ(Exchange(transfer, ":80"), HTTPTransfer::UnknownHost);
    platform::RefuseThreads(true);
    EXPECT_EQ(Exchange(transfer, server.address), HTTPTransfer::SocketError);
    platform::RefuseThreads(false);
    EXPECT_EQ(server.Finish(), "");
    EXPECT_EQ(Exchange(transfer, server.address), HTTPTransfer::NoConnection);
}

TEST_F(UploadTest, ADemoTakesTheServersPlace) {
    TestApp app;
    app.playingDemo = true;
    HTTPTransfer transfer, other;
    transfer.Send("127.0.0.1:1", "");
    other.Send("127.0.0.1:1", "");
    app.recordingDemo = true;
    app.demoRecorder->RecordHttpResult(transfer.Id(), HTTPTransfer::Finished, "recorded");
    app.recordingDemo = false;
    app.demoPlayer->file = app.demoRecorder->file;
    other.WaitUntilDone();
    EXPECT_EQ(other.GetResult(), HTTPTransfer::InProgress);
    EXPECT_EQ(transfer.GetResult(), HTTPTransfer::Finished);
    EXPECT_EQ(transfer.GetContent(), "recorded");
}

TEST_F(UploadTest, WithoutAServerThereIsOneButton) {
    platform::DriveForms([](Form& form) {
        EXPECT_EQ(form.title, "Fatal Error!");
        EXPECT_EQ(form.controls.size(), 3u);
        EXPECT_EQ(form.controls.back().box.width, 384);
        Click(form, "Close Now");
    });
    ShowErrorWindow(report);
    EXPECT_EQ(platform::ClipboardText(), "for the clipboard");
}

TEST_F(UploadTest, SendsTheFormAndTriesAgainOnRequest) {
    folder.Write("run.dmo", std::string("de\0mo", 5));
    std::string questions;
    platform::AnswerBoxes([&](const std::string& text, const std::string&, unsigned) {
        questions += text;
        return platform::AnswerRetry;
    });
    Server server({"HTTP/1.1 503 Busy\r\n\r\n", cOk + "\r\n"});
    SendThroughTheWindows(server, [](Form&) {});
    const std::string request = server.Finish(), body = request.substr(request.find("\r\n\r\n") + 4);
    EXPECT_EQ(questions, "Failed to connect to server.");
    EXPECT_THAT(request, testing::StartsWith("POST /quorran_error.php HTTP/1.1\r\n"));
    EXPECT_THAT(request, HasSubstr("\r\nHost: " + server.address +
                                   "\r\nContent-Length: " + std::to_string(body.size()) + "\r\n"));
    for (const char* field : {"\"level\"\r\n\r\n7\r\n--", "\"prod\"\r\n\r\nGame\r\n--",
                              "\"usertext\"\r\n\r\nI did\nnothing\r\n--", "\"errortext\"\r\n\r\nthe report\r\n--"})
        EXPECT_THAT(body, HasSubstr(field));
    EXPECT_THAT(body, HasSubstr(std::string("octet-stream\r\n\r\nde\0mo\r\n--", 25)));
}

TEST_F(UploadTest, CanBeAbortedWhileTheServerIsSilent) {
    platform::AnswerBoxes([](const std::string& text, const std::string&, unsigned) {
        ADD_FAILURE() << text;
        return platform::AnswerCancel;
    });
    const Server server({"..."});
    SendThroughTheWindows(server, [](Form& form) {
        if (form.controls.front().Text() == "Please Wait .") Click(form, "Abort");
    });
}
