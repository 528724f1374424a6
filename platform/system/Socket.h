#pragma once
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

namespace platform {

std::optional<uint32_t> FindHost(const std::string& name);  // a dotted address or a name; may take a while

// One TCP connection. Only Wait waits.
class Socket {
public:
    enum Direction { Reading, Writing };
    enum State { Ready, NotYet, Broken };

    Socket();
    ~Socket();
    Socket(const Socket&) = delete;
    Socket& operator=(const Socket&) = delete;

    bool IsOpen() const { return handle >= 0; }
    bool Connect(uint32_t host, uint16_t port);  // connected once the socket is ready for writing
    State Wait(Direction direction, int milliseconds);
    size_t Send(std::string_view bytes);  // how many were taken; 0 on failure
    std::string Receive(size_t most);     // nothing at the end and on failure

private:
    int handle;
};

}
