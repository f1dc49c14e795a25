#pragma once

#include <cstdint>
#include <string>

namespace App {

// A URL such as "http://127.0.0.1:8080/replay", split into its parts.
struct Address {
    std::string scheme;     // "http://"
    std::string authority;  // "127.0.0.1:8080"

    // Throws a DataError if the text isn't a URL.
    explicit Address(const std::string& url);

    std::string Host() const { return authority.substr(0, authority.rfind(':')); }
    // Throws a DataError if the URL contains no port.
    uint16_t Port() const;
};

}  // namespace App
