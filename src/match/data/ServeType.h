#pragma once

#include <cstdint>
#include <string>

namespace Metagame {

enum class ServeType : int32_t { FixedServer, FixedAlternatedServer, RandomAlternatedServer };

// Who serves first in a match: a draw by its seed, or the player of that public id.
struct MatchServeType {
    ServeType Value = ServeType::RandomAlternatedServer;
    std::string Server;  // empty for a draw

    static MatchServeType Random() { return {}; }
    static MatchServeType Fixed(std::string server) { return {ServeType::FixedAlternatedServer, std::move(server)}; }

    bool IsRandom() const { return Value == ServeType::RandomAlternatedServer; }
    friend bool operator==(const MatchServeType&, const MatchServeType&) = default;
};

}  // namespace Metagame
