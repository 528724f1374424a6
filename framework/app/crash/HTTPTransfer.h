#pragma once
#include <atomic>
#include <string>

#include "framework/app/crash/HttpAddress.h"
#include "platform/system/Socket.h"

namespace Lumo {

// One HTTP request and its answer, exchanged on a thread of its own while the owner asks for the result.
// Results pass through a demo; while one plays, nothing is sent.
class HTTPTransfer {
public:
    enum Result {
        Finished,
        Idle,
        InProgress,
        NotFound,
        BadStatus,
        Aborted,
        SocketError,
        UnknownHost,
        NoConnection,
        SendFailed
    };

    HTTPTransfer() { Clear(); }
    virtual ~HTTPTransfer();

    void Send(const std::string& address, const std::string& request);  // ends a request under way
    Result GetResult();
    const std::string& GetContent() const { return content; }  // once the result is there
    void WaitUntilDone();
    void Abort() { aborted = true; }
    void Clear();

    int Id() const { return id; }  // tells it apart in a demo; new with every request

private:
    void StartWorker(const HttpAddress& address, const std::string& request);
    Result Worker(const HttpAddress& address, std::string_view request);
    Result Receive(platform::Socket& socket);
    bool WaitSocket(platform::Socket& socket, platform::Socket::Direction direction);  // false: broken or aborted
    void WaitForWorker();
    bool SyncDemo();  // whether a demo had a new result

    int id = 0;
    std::string content;
    std::atomic<Result> result{Idle};
    Result demoResult = Idle;  // the last one recorded
    std::atomic<bool> running{false}, aborted{false};
};

}
