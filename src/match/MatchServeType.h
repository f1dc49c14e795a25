#pragma once

#include <cstdint>
#include <string>

namespace Metagame {

enum class ServeType : int32_t { FixedServer, FixedAlternatedServer, RandomAlternatedServer };

// Who serves first in a match: a player who is named, or one whom the match's seed draws.
struct MatchServeType {
    ServeType value = ServeType::RandomAlternatedServer;
    std::string server;  // the public id of the named player

    bool IsRandom() const { return value == ServeType::RandomAlternatedServer; }

    friend bool operator==(const MatchServeType&, const MatchServeType&) = default;
};

}  // namespace Metagame
