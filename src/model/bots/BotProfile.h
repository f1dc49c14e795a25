#pragma once

#include <string>

#include "model/bots/BotConfig.h"

namespace Metagame {

// The behaviour of one bot in one match. Two bots can't share a profile, because the profile counts the bot's
// decisions.
class BotProfile {
public:
    std::string BotId;  // public ID of the player whose role the bot plays
    BotReceiveServeConfig ReceiveServeConfig;
    BotMovementConfig MovementConfig;
    BotStrokeConfig StrokeConfig;
    BotEmojiConfig EmojiConfig;

    // Reads an entry of the bots configuration, which describes one skill level. Throws a DataError if a setting is
    // missing.
    static BotProfile FromSpec(std::string botId, const boost::json::object& spec);
    // Returns the bot's settings in the form that FromSpec reads.
    boost::json::object ToJson() const;
};

}  // namespace Metagame
