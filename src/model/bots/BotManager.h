#pragma once

#include <string>

#include "model/bots/BotProfile.h"

namespace Gameplay {

enum class BotSkillLevel : int32_t { Tutorial, SuperEasy, Easy, Medium, Hard };

inline constexpr BotSkillLevel AllBotSkillLevels[] = {BotSkillLevel::Tutorial, BotSkillLevel::SuperEasy,
                                                      BotSkillLevel::Easy, BotSkillLevel::Medium, BotSkillLevel::Hard};

// Returns the level's name in configurations and match requests, such as "supereasy", or an empty string if the level
// doesn't exist.
const char* BotSkillText(BotSkillLevel level);

// Creates bots from values in the code, without the bots configuration.
class BotManager {
public:
    // If the level doesn't exist, returns a bot without an id or any weights.
    Metagame::BotProfile CreateBot(std::string botId, BotSkillLevel level) const;
};

}  // namespace Gameplay
