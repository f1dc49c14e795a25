#pragma once

#include <algorithm>
#include <functional>
#include <vector>

#include "model/shop/PlayerRechargePromotionConfig.h"

namespace Marrowvale {

// The gifts for what a player spends in the shop, as they stand for him.
struct RechargeTrack {
    struct Step {
        float target;
        const Metagame::PackRewardInfo* reward;
        bool isReached, isClaimed;
        // How much of the way here is behind him, and how much of the way on as far as it belongs to this step.
        float here, on;
        bool isLast;

        bool CanClaim() const { return isReached && !isClaimed; }
    };
    std::vector<Step> steps;
    float spent = 0.0f;
    float previous = 0.0f, next = 0.0f;  // the steps around it

    // From one step to the next.
    float Progress() const;
    // What is still missing for the next gift.
    float Missing() const { return std::max(next - spent, 0.0f); }
    // The first that can be claimed, else the first that was; or the last one with an outfit.
    size_t Interesting(bool leadsToSkin) const;

    // The steps must outlive it.
    static RechargeTrack Of(const std::vector<Metagame::RechargeStepData>& steps, float spent,
                            const std::function<bool(float target)>& isClaimed);
};

}  // namespace Marrowvale
