#pragma once

#include <string>

#include "model/bots/BotConfig.h"

namespace Metagame {

// The behaviour of a bot in one match. It counts the bot's decisions, so bots can't share a profile.
class BotProfile {
public:
    std::string BotId;  // public id of the player that the bot plays
    BotReceiveServeConfig ReceiveServeConfig;
    BotMovementConfig MovementConfig;
    BotStrokeConfig StrokeConfig;
    BotEmojiConfig EmojiConfig;

    // Reads the bots configuration's entry for a skill level. Throws a DataError if something is missing.
    static BotProfile FromSpec(std::string botId, const boost::json::object& spec);
    // Returns the four decision objects that FromSpec reads.
    boost::json::object ToJson() const;
};

}  // namespace Metagame
