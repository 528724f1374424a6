#include "platform/system/Socket.h"

#include <algorithm>
#include <cerrno>

#include <netdb.h>
#include <netinet/in.h>
#include <poll.h>
#include <sys/socket.h>
#include <unistd.h>

namespace platform {

std::optional<uint32_t> FindHost(const std::string& name) {
    addrinfo wanted{}, *found = nullptr;
    wanted.ai_family = AF_INET;
    wanted.ai_socktype = SOCK_STREAM;
    if (getaddrinfo(name.c_str(), nullptr, &wanted, &found) != 0) return std::nullopt;
    const uint32_t host = ntohl(reinterpret_cast<sockaddr_in*>(found->ai_addr)->sin_addr.s_addr);
    freeaddrinfo(found);
    return host;
}

Socket::Socket() : handle(socket(AF_INET, SOCK_STREAM | SOCK_NONBLOCK | SOCK_CLOEXEC, 0)) {}

Socket::~Socket() {
    if (IsOpen()) close(handle);
}

bool Socket::Connect(uint32_t host, uint16_t port) {
    const sockaddr_in address{AF_INET, htons(port), {htonl(host)}, {}};
    return connect(handle, reinterpret_cast<const sockaddr*>(&address), sizeof address) == 0 || errno == EINPROGRESS;
}

Socket::State Socket::Wait(Direction direction, int milliseconds) {
    pollfd watched{handle, short(direction == Reading ? POLLIN : POLLOUT), 0};
    const int count = poll(&watched, 1, milliseconds);
    if (count == 0 || (count < 0 && errno == EINTR)) return NotYet;
    if (watched.revents & POLLIN) return Ready;  // what came before a break still counts
    return count < 0 || watched.revents & (POLLERR | POLLNVAL) ? Broken : Ready;
}

size_t Socket::Send(std::string_view bytes) {
    return size_t(std::max<ssize_t>(send(handle, bytes.data(), bytes.size(), MSG_NOSIGNAL), 0));
}

std::string Socket::Receive(size_t most) {
    std::string bytes(most, '\0');
    bytes.resize(size_t(std::max<ssize_t>(recv(handle, bytes.data(), most, 0), 0)));
    return bytes;
}

}
