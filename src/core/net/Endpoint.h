#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

namespace Marrowvale {

// A host and a port, such as "example.org:3000" or "[::1]:3000".
struct Endpoint {
    std::string host;  // without brackets
    uint16_t port = 0;

    static std::optional<Endpoint> Parse(std::string_view text);
};

}  // namespace Marrowvale
