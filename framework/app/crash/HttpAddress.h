#pragma once
#include <string>

namespace Lumo {

// "[protocol://]host[:port][/path]"
struct HttpAddress {
    bool IsPlainHttp() const;  // nothing else can be spoken, and nothing meant for it may go out in the clear

    std::string protocol, hostAndPort, host;
    int port = 80;  // 0 for what is no port
    std::string path = "/";
};

HttpAddress ParseUrl(std::string text);

}
