/*
 * Keeps a copy of the settings for each skill level, which an update replaces as a whole.
 */
#include "model/bots/BotsConfig.h"

#include "core/logging/Logger.h"
#include "core/util/SimpleJson.h"

namespace Metagame {

using boost::json::object;

void BotsConfig::UpdateConfig(const object& data) {
    botConfigs.clear();
    const object* content = ReadHashAndContent(data);
    if (!content) return;
    for (const auto& entry : Utils::Get<object>(*content, "botsPerSkill")) {
        // Entries that aren't objects are skipped, so GetBotSpec treats their skill as unknown.
        if (const object* spec = entry.value().if_object()) botConfigs[std::string(entry.key())] = *spec;
    }
}

// The returned reference points into the map, so it becomes invalid at the next UpdateConfig.
const object& BotsConfig::GetBotSpec(const std::string& skill) const {
    const auto found = botConfigs.find(skill);
    if (found != botConfigs.end()) return found->second;
    Logger::LogError("Error while getting botSpec with skill = " + skill);
    throw Platform::DataError("unknown bot skill: " + skill);
}

}  // namespace Metagame
