#pragma once

#include <string>

#include "metagame/model/bots/BotProfile.h"

namespace Gameplay {

enum class BotSkillLevel : int32_t { Tutorial, SuperEasy, Easy, Medium, Hard };

inline constexpr BotSkillLevel AllBotSkillLevels[] = {BotSkillLevel::Tutorial, BotSkillLevel::SuperEasy,
                                                      BotSkillLevel::Easy, BotSkillLevel::Medium, BotSkillLevel::Hard};

// The level's name in configurations and match requests: "supereasy".
const char* BotSkillText(BotSkillLevel skill);

// The bots that need no configuration.
class BotManager {
public:
    Metagame::BotProfile CreateBot(std::string botId, BotSkillLevel skill) const;
};

}  // namespace Gameplay
