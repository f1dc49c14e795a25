#pragma once

#include <optional>
#include <vector>

#include "model/bots/BotProfile.h"
#include "model/cards/attributes/PhysicsAttributes.h"

namespace Metagame {

// A bot's behaviour, and its physics unless they follow from its cards. ToJson writes both like an entry of the bots
// configuration.
struct BotPair {
    BotProfile profile;
    std::optional<PhysicsAttributes> physics;

    boost::json::object ToJson() const;
};

// Settings for individual bots, which replace those of their skill level.
struct BotSpec {
    std::vector<BotPair> overrides;

    // Returns an object with the bots' ids as keys.
    boost::json::object ToJson() const;
};

}  // namespace Metagame
