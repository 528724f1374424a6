#include "framework/app/crash/HTTPTransfer.h"

#include <algorithm>

#include "framework/app/LumoAppBase.h"
#include "framework/app/crash/HttpResponse.h"
#include "framework/app/demo/DemoPlayer.h"
#include "framework/app/demo/DemoRecorder.h"
#include "platform/system/Threads.h"
#include "platform/system/Time.h"

namespace Lumo {

using platform::Socket;

static bool IsDemoPlaying() { return gLumoAppBase && gLumoAppBase->playingDemo; }

HTTPTransfer::~HTTPTransfer() {
    Abort();
    WaitForWorker();
}

void HTTPTransfer::Send(const std::string& address, const std::string& request) {
    Clear();
    result = InProgress;
    if (!IsDemoPlaying()) StartWorker(ParseUrl(address), request);
}

HTTPTransfer::Result HTTPTransfer::GetResult() {
    SyncDemo();
    return IsDemoPlaying() ? result.load() : demoResult;  // the worker may be ahead of the recording by now
}

// A demo has the result now or never, since no update passes meanwhile.
void HTTPTransfer::WaitUntilDone() {
    WaitForWorker();
    while (SyncDemo() && result == InProgress) {
    }
}

void HTTPTransfer::Clear() {
    static std::atomic<int> nextId{1};
    Abort();
    WaitForWorker();
    id = nextId++;
    result = demoResult = Idle;
    content.clear();
    aborted = false;
}

void HTTPTransfer::StartWorker(const HttpAddress& address, const std::string& request) {
    const auto finish = [this](Result outcome) {
        result = aborted ? Aborted : outcome;
        running = false;
    };
    running = true;
    if (!platform::StartThread("http", [=, this] { finish(Worker(address, request)); })) finish(SocketError);
}

HTTPTransfer::Result HTTPTransfer::Worker(const HttpAddress& address, std::string_view request) {
    if (!address.IsPlainHttp()) return NoConnection;
    Socket socket;
    if (!socket.IsOpen()) return SocketError;
    const std::optional<uint32_t> host = platform::FindHost(address.host);
    if (!host) return UnknownHost;
    if (!socket.Connect(*host, uint16_t(address.port)) || !WaitSocket(socket, Socket::Writing)) return NoConnection;
    while (!request.empty()) {
        if (!WaitSocket(socket, Socket::Writing)) return SocketError;
        const size_t sent = socket.Send(request);
        if (sent == 0) return SendFailed;
        request.remove_prefix(sent);
    }
    return Receive(socket);
}

HTTPTransfer::Result HTTPTransfer::Receive(Socket& socket) {
    HttpResponse response;
    while (response.WantsMore()) {
        if (!WaitSocket(socket, Socket::Reading)) return SocketError;
        const std::string bytes = socket.Receive(256);
        if (bytes.empty()) break;
        response.Add(bytes);
    }
    if (response.status.empty() || response.IsTooLarge()) return SocketError;
    content = std::move(response.content);
    return response.status == "200" ? Finished : response.status == "404" ? NotFound : BadStatus;
}

bool HTTPTransfer::WaitSocket(Socket& socket, Socket::Direction direction) {
    Socket::State state = Socket::NotYet;
    while (state == Socket::NotYet && !aborted) state = socket.Wait(direction, 100);
    return state == Socket::Ready;
}

void HTTPTransfer::WaitForWorker() {
    while (running) platform::Sleep(20);
}

bool HTTPTransfer::SyncDemo() {
    if (IsDemoPlaying()) {
        int recorded = 0;
        if (!gLumoAppBase->demoPlayer->TakeHttpResult(id, recorded, content)) return false;
        result = Result(std::min<int>(recorded, SendFailed));
        return true;
    }
    const Result now = result;
    if (std::exchange(demoResult, now) != now && gLumoAppBase)
        gLumoAppBase->demoRecorder->RecordHttpResult(id, now, now == InProgress ? "" : content);
    return false;
}

}
