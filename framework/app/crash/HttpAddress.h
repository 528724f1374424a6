#pragma once
#include <string>

namespace Lumo {

// "[protocol://]host[:port][/path]"
struct HttpAddress {
    bool IsPlainHttp() const;  // no other protocol is supported, and nothing meant for one may go out in the clear

    std::string protocol, hostAndPort, host;
    int port = 80;  // 0 when it is not a valid port
    std::string path = "/";
};

HttpAddress ParseUrl(std::string text);

}
