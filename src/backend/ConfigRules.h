#pragma once

#include "model/shop/PackRewardInfo.h"

namespace Backend {

struct DailyConfigs;

// Checks that the files of the configuration fit together: rewards contain only cards that exist, everything that is
// sold contains something, and events can be played. Throws a DataError that names the file and the entry.
void CheckRules(const DailyConfigs& configs);
// Checks a reward from another source, such as a code that players redeem.
void CheckReward(const Metagame::PackRewardInfo& reward, const DailyConfigs& configs);

}  // namespace Backend
