#pragma once

#include <cstdint>
#include <string>

namespace Metagame {

enum class ServeType : int32_t { FixedServer, FixedAlternatedServer, RandomAlternatedServer };

// Says who serves first in a match: either the player whose public id is in Server, or a random player. The random
// player depends on the match's seed.
struct MatchServeType {
    ServeType Value = ServeType::RandomAlternatedServer;
    std::string Server;  // empty if a random player serves first

    static MatchServeType Random() { return {}; }
    static MatchServeType Fixed(std::string server) { return {ServeType::FixedAlternatedServer, std::move(server)}; }

    bool IsRandom() const { return Value == ServeType::RandomAlternatedServer; }
    friend bool operator==(const MatchServeType&, const MatchServeType&) = default;
};

}  // namespace Metagame
