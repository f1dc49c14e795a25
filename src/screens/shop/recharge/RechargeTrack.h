#pragma once

#include <algorithm>
#include <functional>
#include <vector>

#include "model/shop/PlayerRechargePromotionConfig.h"

namespace Marrowvale {

// The reward track of a promotion. Each step has a gift that players receive once they have spent a certain amount of
// money in the shop. The track also contains the player's progress.
struct RechargeTrack {
    struct Step {
        float target;
        const Metagame::PackRewardInfo* reward;
        bool isReached, isClaimed;
        // A progress line runs down the list of steps. Each step draws two parts of the line: the part above the step
        // and the part below it. These numbers are how full the two parts are, from 0 to 1.
        float filledBefore, filledAfter;
        bool isLast;

        bool CanClaim() const { return isReached && !isClaimed; }
    };
    std::vector<Step> steps;
    float spent = 0.0f;
    float previous = 0.0f, next = 0.0f;  // targets below and above the amount that the player has spent

    // Returns the progress from the previous step to the next one, from 0 to 1.
    float Progress() const;
    // Returns how much money the player must still spend to get the next gift.
    float Missing() const { return std::max(next - spent, 0.0f); }
    // Returns the index of the step to which the popup scrolls when it opens. If leadsToSkin is true, this is the last
    // step with a skin. Otherwise, it's the first gift that the player can claim.
    size_t StepToScrollTo(bool leadsToSkin) const;

    // Creates the track. `steps` must outlive the track.
    static RechargeTrack Of(const std::vector<Metagame::RechargeStepData>& steps, float spent,
                            const std::function<bool(float target)>& isClaimed);
};

}  // namespace Marrowvale
