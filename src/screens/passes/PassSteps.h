#pragma once

#include <optional>
#include <vector>

#include "metagame/caches/passes/PassCardCache.h"

namespace Marrowvale {

// A day of the login pass, with its rewards and what the player has done.
struct PassStep {
    int32_t target;
    Metagame::PackRewardInfo reward, extraReward;  // coins depend on the player's tour
    bool isReached, isBought;
    bool isReceived, isExtraReceived;
    // How many points unlock this day if the player has missed it, and their price in gems. Both are 0 for other days.
    int32_t pointsToBuy = 0, cost = 0;

    bool CanClaim() const { return isReached && !isReceived; }
    bool CanClaimExtra() const { return isBought && isReached && !isExtraReceived; }
};

std::vector<PassStep> StepsOf(const Metagame::PassCardInfo& pass, const Metagame::PassCardConfigInfo& config,
                              const Metagame::PassCardCoinsMapInfo& coins, DateTime now);

// Returns the index of the first day with a reward to claim, or nothing if there is none.
std::optional<size_t> FirstClaimable(const std::vector<PassStep>& steps);

}  // namespace Marrowvale
