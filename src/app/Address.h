#pragma once

#include <cstdint>
#include <string>

namespace App {

// Of an address such as "http://127.0.0.1:8080/replay".
struct Address {
    std::string scheme;     // "http://"
    std::string authority;  // "127.0.0.1:8080"

    // Throws a DataError for what is none.
    explicit Address(const std::string& url);

    std::string Host() const { return authority.substr(0, authority.rfind(':')); }
    // Throws a DataError when it names none.
    uint16_t Port() const;
};

}  // namespace App
