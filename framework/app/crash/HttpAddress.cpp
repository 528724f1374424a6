#include "framework/app/crash/HttpAddress.h"

#include <cstdlib>

#include "platform/system/Text.h"

namespace Lumo {

bool HttpAddress::IsPlainHttp() const {
    return port > 0 && (protocol.empty() || platform::CompareNoCase(protocol, "http") == 0);
}

HttpAddress ParseUrl(std::string text) {
    HttpAddress address;
    if (const size_t slashes = text.find("//"); slashes != std::string::npos && slashes == text.find('/')) {
        address.protocol = text.substr(0, slashes > 0 ? slashes - 1 : 0);
        text.erase(0, slashes + 2);
    }
    const size_t slash = text.find('/');
    if (slash != std::string::npos) address.path = text.substr(slash);
    address.hostAndPort = text.substr(0, slash);
    const size_t colon = address.hostAndPort.find(':');
    address.host = address.hostAndPort.substr(0, colon);
    if (colon != std::string::npos) {
        const long port = std::strtol(address.hostAndPort.c_str() + colon + 1, nullptr, 10);
        address.port = port > 0 && port <= 65535 ? int(port) : 0;
    }
    return address;
}

}
