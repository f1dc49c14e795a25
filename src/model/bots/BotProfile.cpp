/*
 * Converts a bot's behaviour between its JSON settings and the four config objects of a profile,
 * each of which parses and writes its own section.
 */
#include "model/bots/BotProfile.h"

#include "core/util/SimpleJson.h"

namespace Metagame {

using boost::json::object;
using Utils::Get;

BotProfile BotProfile::FromSpec(std::string botId, const object& spec) {
    BotProfile bot;
    bot.BotId = std::move(botId);
    bot.ReceiveServeConfig.ParseJson(Get<object>(spec, "receiveServeDecision"));
    bot.MovementConfig.ParseJson(Get<object>(spec, "movementDecision"));
    bot.StrokeConfig.ParseJson(Get<object>(spec, "strokeDecision"));
    bot.EmojiConfig.ParseJson(Get<object>(spec, "emojiDecision"));
    return bot;
}

// The result doesn't contain the bot's ID, so the caller must store it separately, as BotSpec does
// by using it as a key.
object BotProfile::ToJson() const {
    return {{"receiveServeDecision", ReceiveServeConfig.ToJson()},
            {"movementDecision", MovementConfig.ToJson()},
            {"strokeDecision", StrokeConfig.ToJson()},
            {"emojiDecision", EmojiConfig.ToJson()}};
}

}  // namespace Metagame
