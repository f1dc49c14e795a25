#pragma once

#include <optional>
#include <vector>

#include "metagame/caches/passes/PassCardCache.h"

namespace Marrowvale {

// One day of the login pass, with its rewards, and whether the player has reached the day and claimed the rewards.
struct PassStep {
    int32_t target;
    Metagame::PackRewardInfo reward, extraReward;  // the number of coins depends on the player's best arena
    bool isReached, isBought;
    bool isReceived, isExtraReceived;
    // How many points the player must buy to unlock a day that they have missed, and the price of these points in gems.
    // Both are 0 for other days.
    int32_t pointsToBuy = 0, cost = 0;

    bool CanClaim() const { return isReached && !isReceived; }
    bool CanClaimExtra() const { return isBought && isReached && !isExtraReceived; }
};

std::vector<PassStep> StepsOf(const Metagame::PassCardInfo& pass, const Metagame::PassCardConfigInfo& config,
                              const Metagame::PassCardCoinsMapInfo& coins, DateTime now);

// Returns the index of the first day with a reward to claim, or nothing if there is none.
std::optional<size_t> FirstClaimable(const std::vector<PassStep>& steps);

}  // namespace Marrowvale
