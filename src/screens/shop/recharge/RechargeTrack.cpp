/*
 * Turns the configured targets and the amount spent into the values that the popup draws. Of()
 * builds the steps and the interval around the spent amount in one pass, and Progress() and
 * StepToScrollTo() only read that result. Targets must be in ascending order.
 */
#include "screens/shop/recharge/RechargeTrack.h"

#include <algorithm>

namespace Marrowvale {

namespace {

// The progress line between two steps consists of two parts. The first step draws this fraction of the line, and the
// second step draws the rest.
constexpr float FirstPart = 0.4f;

float Share(float value, float from, float to) {
    // An empty interval would divide by zero, so it counts as either full or empty.
    if (to <= from) return value >= to ? 1.0f : 0.0f;
    return std::clamp((value - from) / (to - from), 0.0f, 1.0f);
}

}  // namespace

float RechargeTrack::Progress() const { return Share(spent, previous, next); }

size_t RechargeTrack::StepToScrollTo(bool leadsToSkin) const {
    const auto first = [this](auto wanted) {
        return static_cast<size_t>(std::ranges::find_if(steps, wanted) - steps.begin());
    };
    if (leadsToSkin) {
        const auto skin =
            std::find_if(steps.rbegin(), steps.rend(), [](const Step& step) { return step.reward->HasSkins(); });
        return skin == steps.rend() ? 0 : static_cast<size_t>(steps.rend() - skin - 1);
    }
    // Without a claimable gift, the first claimed step is used, then index 0. An empty track also
    // gives 0, so callers must check for steps first.
    if (const size_t found = first(&Step::CanClaim); found < steps.size()) return found;
    const size_t claimed = first([](const Step& step) { return step.isClaimed; });
    return claimed < steps.size() ? claimed : 0;
}

RechargeTrack RechargeTrack::Of(const std::vector<Metagame::RechargeStepData>& configured, float spent,
                                const std::function<bool(float)>& isClaimed) {
    RechargeTrack track;
    track.spent = spent;
    for (size_t i = 0; i < configured.size(); ++i) {
        const float target = configured[i].Target, before = i == 0 ? 0.0f : configured[i - 1].Target;
        const bool isLast = i + 1 == configured.size();
        // With targets 10 and 20 and 12 spent, the parts meet at 14. The first step's lower part
        // is (12 - 10) / 4 = 0.5 full, and the second step's upper part, from 14 to 20, is empty.
        const float start = i == 0 ? 0.0f : before + (target - before) * FirstPart;
        const float end = isLast ? target : target + (configured[i + 1].Target - target) * FirstPart;
        track.steps.push_back({.target = target,
                               .reward = &configured[i].Reward,
                               .isReached = spent >= target,
                               .isClaimed = isClaimed(target),
                               .filledBefore = Share(spent, start, target),
                               .filledAfter = isLast ? 0.0f : Share(spent, target, end),
                               .isLast = isLast});
        // The interval moves on only while its upper target is reached. Beyond the last target it
        // stays on the last interval, so Progress() gives 1 and Missing() gives 0.
        if (i > 0 && spent < track.next) continue;
        track.previous = before;
        track.next = target;
    }
    return track;
}

}  // namespace Marrowvale
