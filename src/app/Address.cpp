#include "app/Address.h"

#include "core/net/Endpoint.h"
#include "platform/data/DataError.h"

namespace App {

Address::Address(const std::string& url) {
    const size_t begin = url.find("://");
    if (begin == url.npos) throw Platform::DataError("\"" + url + "\" is not a URL");
    scheme = url.substr(0, begin + 3);
    authority = url.substr(begin + 3, url.find('/', begin + 3) - begin - 3);
}

uint16_t Address::Port() const {
    const auto endpoint = Marrowvale::Endpoint::Parse(authority);
    if (!endpoint) throw Platform::DataError("\"" + scheme + authority + "\" has no port");
    return endpoint->port;
}

}  // namespace App
