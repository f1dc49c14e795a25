#pragma once

#include <string>

#include "model/bots/BotProfile.h"

namespace Gameplay {

enum class BotSkillLevel : int32_t { Tutorial, SuperEasy, Easy, Medium, Hard };

inline constexpr BotSkillLevel AllBotSkillLevels[] = {BotSkillLevel::Tutorial, BotSkillLevel::SuperEasy,
                                                      BotSkillLevel::Easy, BotSkillLevel::Medium, BotSkillLevel::Hard};

// Returns the name that configurations and match requests use for a skill level, such as "supereasy". Returns an empty
// string if the level doesn't exist.
const char* BotSkillText(BotSkillLevel level);

// Creates bots whose settings are defined in the code instead of the configuration.
class BotManager {
public:
    // If the level doesn't exist, returns a bot without an ID and with all weights at 0.
    Metagame::BotProfile CreateBot(std::string botId, BotSkillLevel level) const;
};

}  // namespace Gameplay
