#pragma once

#include "model/shop/PackRewardInfo.h"

namespace Backend {

struct DailyConfigs;

// What each file says must fit the others: nobody is given a card that there is none of, pays for nothing or meets an
// event that cannot be played. Throws a DataError that names file and entry.
void CheckRules(const DailyConfigs& configs);
// The same for a reward that stands elsewhere.
void CheckReward(const Metagame::PackRewardInfo& reward, const DailyConfigs& configs);

}  // namespace Backend
