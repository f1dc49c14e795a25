#pragma once

#include <optional>
#include <vector>

#include "model/bots/BotProfile.h"
#include "model/cards/attributes/PhysicsAttributes.h"

namespace Metagame {

// A bot's behaviour and, unless his cards decide, his strengths. Written as the bots configuration describes a skill.
struct BotPair {
    BotProfile profile;
    std::optional<PhysicsAttributes> physics;

    boost::json::object ToJson() const;
};

// What single bots have in place of what their skill gives them.
struct BotSpec {
    std::vector<BotPair> overrides;

    // By the bots' ids.
    boost::json::object ToJson() const;
};

}  // namespace Metagame
