#pragma once

#include "model/shop/PackRewardInfo.h"

namespace Backend {

struct DailyConfigs;

// Checks that the files of the configuration fit together: rewards contain only cards that exist, everything that is
// sold contains something, and events can be played. Throws a DataError that names the file and the entry.
void CheckRules(const DailyConfigs& configs);
// Checks a reward that isn't part of the configuration, such as the reward for a code that players redeem. Throws a
// DataError if the reward is invalid.
void CheckReward(const Metagame::PackRewardInfo& reward, const DailyConfigs& configs);

}  // namespace Backend
