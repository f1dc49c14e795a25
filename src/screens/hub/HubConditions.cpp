#include "screens/hub/HubConditions.h"

#include <algorithm>

namespace Marrowvale::HubConditions {

using namespace Metagame;

bool ShowPassCardView(const PassCardInfo& pass, const PassCardConfigInfo::Cycle& rewards) {
    return std::ranges::any_of(rewards, [&pass](const PassCardRewardInfo& reward) {
        const auto isMissing = [&reward](const std::vector<int32_t>& received) {
            return std::ranges::find(received, reward.Target) == received.end();
        };
        return reward.Target <= pass.TotalScore &&
               (isMissing(pass.ReceivedRewards) || (pass.HasExtraReward && isMissing(pass.ReceivedExtraRewards)));
    });
}

bool ShowPassCardView(const CacheCollection& caches, PassCardType type) {
    const PassCardInfo& pass = caches.PassCardCache.GetPassCardByType(type);
    const PassCardConfigInfo* config = caches.Configs->PassCardConfig.GetPassCardConfigByType(type);
    return config && ShowPassCardView(pass, config->GetPassCardRewardDatas(pass.IsNewConfig, pass.Cycle));
}

bool ShouldShowTournamentNotice(const CacheCollection& caches) {
    const TourConfig& tours = caches.Configs->TourConfig;
    const auto& tournaments = caches.TournamentCache;
    return tournaments.NextTournament() &&
           caches.PlayerCache.HighestUnlockedTour(tours) >=
               tours.GetTourById(caches.Configs->EventsConfig.MinTournamentTourId) &&
           tournaments.ShouldShowTournamentTeaser() && !tournaments.IsTodayHasShowNotice();
}

bool ShouldShowBullseyeNotice(const CacheCollection& caches) {
    const auto& bullseye = caches.BullseyeCache;
    return bullseye.UnlockedBullseye() && bullseye.IsTeaserTime() && !bullseye.IsTodayHasShowNotice();
}

bool ShouldShowFirstPurchaseGem(const CacheCollection& caches) {
    return !caches.PlayerCache.HasFirstPurchaseGem() && !caches.PlayerShopCache.HasSeenFirstPurchaseGem() &&
           caches.PlayerCache.IsShopUnlocked();
}

bool ShowDailyPromote(Preferences& preferences, const Utils::IClockUtil& clock) {
    return !LifetimeEvents(preferences).IsTodayHasSeen("DailyPassPopUp", clock);
}

bool ShowLoginPromote(Preferences& preferences, const Utils::IClockUtil& clock) {
    return !LifetimeEvents(preferences).IsTodayHasSeen("LoginPassPopUp", clock);
}

bool ShowInviteNewPlayerPromote(Preferences& preferences, const Utils::IClockUtil& clock) {
    return !LifetimeEvents(preferences).IsTodayHasSeen("InviteNewPlayer", clock);
}

}  // namespace Marrowvale::HubConditions
