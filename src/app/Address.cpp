#include "app/Address.h"

#include <charconv>

#include "platform/data/DataError.h"

namespace App {

Address::Address(const std::string& url) {
    const size_t begin = url.find("://");
    if (begin == url.npos) throw Platform::DataError("\"" + url + "\" is no address");
    scheme = url.substr(0, begin + 3);
    authority = url.substr(begin + 3, url.find('/', begin + 3) - begin - 3);
}

uint16_t Address::Port() const {
    uint16_t port = 0;
    const char* end = authority.data() + authority.size();
    const size_t colon = authority.rfind(':');
    if (colon == authority.npos || std::from_chars(authority.data() + colon + 1, end, port).ptr != end) {
        throw Platform::DataError("\"" + scheme + authority + "\" has no port");
    }
    return port;
}

}  // namespace App
