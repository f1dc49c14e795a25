#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

namespace Marrowvale {

// A machine and one of its ports: "example.org:3000", "[::1]:3000".
struct Endpoint {
    std::string host;  // without brackets
    uint16_t port = 0;

    static std::optional<Endpoint> Parse(std::string_view text);
};

}  // namespace Marrowvale
