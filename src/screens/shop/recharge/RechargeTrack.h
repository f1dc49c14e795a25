#pragma once

#include <algorithm>
#include <functional>
#include <vector>

#include "model/shop/PlayerRechargePromotionConfig.h"

namespace Marrowvale {

// The gifts that players receive for spending money in the shop, and how far the player has come.
struct RechargeTrack {
    struct Step {
        float target;
        const Metagame::PackRewardInfo* reward;
        bool isReached, isClaimed;
        // How much of the line before and after this step is filled, from 0 to 1. Each step draws only its own part of
        // the line between two steps.
        float here, on;
        bool isLast;

        bool CanClaim() const { return isReached && !isClaimed; }
    };
    std::vector<Step> steps;
    float spent = 0.0f;
    float previous = 0.0f, next = 0.0f;  // the targets below and above the amount spent

    // Returns the progress from the previous step to the next one, from 0 to 1.
    float Progress() const;
    // Returns how much the player must still spend for the next gift.
    float Missing() const { return std::max(next - spent, 0.0f); }
    // Returns the index of the step to scroll to. This is the last step with a skin if leadsToSkin is true, otherwise
    // the first gift that can be claimed, or else the first claimed one.
    size_t Interesting(bool leadsToSkin) const;

    // The steps must outlive the returned track.
    static RechargeTrack Of(const std::vector<Metagame::RechargeStepData>& steps, float spent,
                            const std::function<bool(float target)>& isClaimed);
};

}  // namespace Marrowvale
