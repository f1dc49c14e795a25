/*
 * Tracks which recharge rewards the player can claim and which hints about them they have seen.
 * UpdateCache loads the amount reached and the targets already claimed, and ClaimableTargets
 * compares both with the configured steps. GetCountOfRewardAvailable also remembers the last
 * claimable target, which becomes part of the scroller's seen mark.
 */
#include "metagame/caches/shop/PlayerRechargePromotionCache.h"

#include <algorithm>

#include "core/util/NumberText.h"
#include "core/util/SimpleJson.h"

namespace Metagame {

namespace {

constexpr const char* SeenPromotion = "PlayerRechargePromotion";
constexpr const char* SeenScroller = "ScrollerRechargePromotion";
constexpr const char* SeenButton = "ButtonRechargePromotion";

}  // namespace

void PlayerRechargePromotionCache::UpdateCache(const boost::json::value& data) {
    // Cleared first, so that null or empty data leaves the cache uninitialized. The old amount and
    // claimed targets then stay in their fields.
    isInitialized = false;
    if (data.is_null()) return;
    const auto& json = Utils::Convert<boost::json::object>(data);
    if (json.empty()) return;
    countPrice = Utils::GetWithDefault(json, "countPrice", 0.0f);
    receives = Utils::GetWithDefault(json, "receives", std::vector<float>());
    isInitialized = true;
}

void PlayerRechargePromotionCache::RefreshCache(const boost::json::value& data) {
    UpdateCache(data);
    NotifyObservers();
}

std::vector<float> PlayerRechargePromotionCache::ClaimableTargets() const {
    std::vector<float> targets;
    if (!IsPlayerRechargePromotionAvailable()) return targets;
    for (const RechargeStepData& step : config.Steps()) {
        // Example: with steps at 5, 10 and 20, an amount of 12 and 5 already claimed, only 10 is
        // returned.
        if (countPrice >= step.Target && !HasReawrdCliamedByTarget(step.Target)) targets.push_back(step.Target);
    }
    return targets;
}

bool PlayerRechargePromotionCache::HasReawrdCliamedByTarget(float target) const {
    // The numbers are compared exactly, so a claimed target must equal the configured one.
    return std::ranges::find(receives, target) != receives.end();
}

bool PlayerRechargePromotionCache::HasRewardAvailable() const { return !ClaimableTargets().empty(); }

int32_t PlayerRechargePromotionCache::GetCountOfRewardAvailable() {
    const std::vector<float> targets = ClaimableTargets();
    // This changes what HighestStep returns, and with it whether the scroller counts as seen. The
    // last target is the highest only if the configuration lists its steps in ascending order. If
    // nothing is claimable, the earlier value stays.
    if (!targets.empty()) highestMeetStepTarget = targets.back();
    return static_cast<int32_t>(targets.size());
}

bool PlayerRechargePromotionCache::HasSeenPlayerRechargePromotion() const {
    return lifetimeEvents.IsTodayHasSeen(SeenPromotion, clock);
}
void PlayerRechargePromotionCache::MarkSeenPlayerRechargePromotion() { lifetimeEvents.MarkToday(SeenPromotion, clock); }

bool PlayerRechargePromotionCache::HasSeenButtonRechargePromotion() const {
    return lifetimeEvents.HasSeen(LifetimeEvents::DailyEventName(SeenButton, clock));
}
void PlayerRechargePromotionCache::MarkSeenButtonRechargePromotion() {
    lifetimeEvents.MarkSeen(LifetimeEvents::DailyEventName(SeenButton, clock));
}

bool PlayerRechargePromotionCache::HasSeenScrollerRechargePromotion() const {
    // The mark stores a step instead of a day, so the scroller counts as unseen again once the
    // promotion's ID or the remembered target changes.
    return lifetimeEvents.GetStringData(SeenScroller) == HighestStep();
}
void PlayerRechargePromotionCache::MarkSeenScrollerRechargePromotion() {
    lifetimeEvents.SetStringData(SeenScroller, HighestStep());
}

std::string PlayerRechargePromotionCache::HighestStep() const {
    return config.ID() + " " + Utils::FormatNumber(highestMeetStepTarget, {.mostDecimals = 6});
}

}  // namespace Metagame
