#pragma once

#include <string>

#include "model/bots/BotProfile.h"

namespace Gameplay {

enum class BotSkillLevel : int32_t { Tutorial, SuperEasy, Easy, Medium, Hard };

inline constexpr BotSkillLevel AllBotSkillLevels[] = {BotSkillLevel::Tutorial, BotSkillLevel::SuperEasy,
                                                      BotSkillLevel::Easy, BotSkillLevel::Medium, BotSkillLevel::Hard};

// The level's name in configurations and match requests: "supereasy". Empty for a level that is none.
const char* BotSkillText(BotSkillLevel level);

// The bots that need no configuration.
class BotManager {
public:
    // A bot without a name that decides nothing for a level that is none.
    Metagame::BotProfile CreateBot(std::string botId, BotSkillLevel level) const;
};

}  // namespace Gameplay
