/*
 * Writes the settings of individual bots as JSON, with the physics placed beside the sections of
 * the behaviour.
 */
#include "model/bots/BotSpec.h"

#include "platform/data/JsonRecord.h"

namespace Metagame {

using boost::json::object;

object BotPair::ToJson() const {
    object json = profile.ToJson();
    json["physics"] = Platform::Json::ToJson(physics);
    return json;
}

object BotSpec::ToJson() const {
    object json;
    // If two overrides have the same bot ID, the later one replaces the earlier one.
    for (const BotPair& bot : overrides) json[bot.profile.BotId] = bot.ToJson();
    return json;
}

}  // namespace Metagame
