#pragma once

#include <optional>
#include <vector>

#include "metagame/caches/passes/PassCardCache.h"

namespace Marrowvale {

// A day of the login pass, as it stands for the player.
struct PassStep {
    int32_t target;
    Metagame::PackRewardInfo reward, extraReward;  // with the coins of his tour
    bool isReached, isBought;
    bool isReceived, isExtraReceived;
    // What brings a day back that he has missed; nothing for a day that is still to come.
    int32_t pointsToBuy = 0, cost = 0;

    bool CanClaim() const { return isReached && !isReceived; }
    bool CanClaimExtra() const { return isBought && isReached && !isExtraReceived; }
};

std::vector<PassStep> StepsOf(const Metagame::PassCardInfo& pass, const Metagame::PassCardConfigInfo& config,
                              const Metagame::PassCardCoinsMapInfo& coins, DateTime now);

// None when nothing can be claimed.
std::optional<size_t> FirstClaimable(const std::vector<PassStep>& steps);

}  // namespace Marrowvale
