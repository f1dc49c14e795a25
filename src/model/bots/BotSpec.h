#pragma once

#include <optional>
#include <vector>

#include "model/bots/BotProfile.h"
#include "model/cards/attributes/PhysicsAttributes.h"

namespace Metagame {

// A bot's behaviour and its attributes. `physics` is empty if the attributes result from the bot's cards. ToJson writes
// both in the format of the bots configuration.
struct BotPair {
    BotProfile profile;
    std::optional<PhysicsAttributes> physics;

    boost::json::object ToJson() const;
};

// Settings for individual bots. They replace the settings of the bots' skill level.
struct BotSpec {
    std::vector<BotPair> overrides;

    // Returns a JSON object that maps the ID of each bot to its settings.
    boost::json::object ToJson() const;
};

}  // namespace Metagame
