#include "screens/matches/HubMatchAftermath.h"

#include "core/util/Localization.h"
#include "metagame/caches/CacheCollection.h"
#include "metagame/clients/ClientFactory.h"
#include "screens/ScreenServices.h"
#include "screens/account/rating/RatingManager.h"

namespace Marrowvale {

HubMatchAftermath::HubMatchAftermath(const ScreenServices& services)
    : services(services),
      hub(services.hubRequests),
      warning(Preferences::Of(services.engine), *services.caches.Account),
      leagues(services.clients.CreateMetagameLeaguesClient()) {}

HubMatchAftermath::~HubMatchAftermath() = default;

void HubMatchAftermath::RequestPresentMatchWarning(const std::string& textKey) {
    warning.Remember(services.texts.GetLocalizedString(textKey));
}

bool HubMatchAftermath::ShouldPresentRating() const { return Metagame::RatingManager(services).ShouldPresentRating(); }

int32_t HubMatchAftermath::GetOldLeagueRank() const { return leagues->GetOldLeagueRank(); }

void HubMatchAftermath::GetTopnLeague(std::function<void(const Metagame::LeagueRankingInfo&)> success,
                                      std::function<void()> failure) {
    constexpr int Seconds = 2;  // the timeout is short because the player is waiting
    leagues->GetTopnLeague(std::move(success), std::move(failure), Seconds);
}

void HubMatchAftermath::RefreshShop() { services.clients.CreateMetagameShopClient()->RefreshShop(); }

void HubMatchAftermath::RefreshTournament() { services.clients.CreateEventsClient()->RefreshTournament(); }

}  // namespace Marrowvale
