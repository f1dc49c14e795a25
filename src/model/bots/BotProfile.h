#pragma once

#include <string>

#include "model/bots/BotConfig.h"

namespace Metagame {

// How the bot of one match behaves. It keeps count of its decisions, so each bot needs a profile of its own.
class BotProfile {
public:
    std::string BotId;  // the public id of the player whom it plays
    BotReceiveServeConfig ReceiveServeConfig;
    BotMovementConfig MovementConfig;
    BotStrokeConfig StrokeConfig;
    BotEmojiConfig EmojiConfig;

    // From what the bots configuration says of a skill. Throws a DataError when something is missing.
    static BotProfile FromSpec(std::string botId, const boost::json::object& spec);
    // The four decision objects of such a specification.
    boost::json::object ToJson() const;
};

}  // namespace Metagame
