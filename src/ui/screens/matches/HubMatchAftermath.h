#pragma once

#include "match/client/handlers/NullCollaborators.h"
#include "ui/screens/ScreenServices.h"
#include "ui/screens/hub/UIMainHubPresentRequestPool.h"

namespace Marrowvale {

// Asks the back-end what has changed with a match, and hands on to the hub what the player will see there.
class HubMatchAftermath final : public Gameplay::NullMatchAftermath {
public:
    // The services must outlive the match.
    explicit HubMatchAftermath(const ScreenServices& services)
        : services(services),
          warning(Preferences::Of(services.engine), *services.caches.Account),
          leagues(services.clients.CreateMetagameLeaguesClient()) {}

    void RequestPresentMatchWarning(const std::string& textKey) override {
        warning.Remember(services.texts.GetLocalizedString(textKey));
    }
    void RequestPresentDoubleOfferLoss() override { services.hubRequests.RequestPresentDoubleOfferLoss(); }
    void RequestPresentRating() override { services.hubRequests.RequestPresentRating(); }
    void ForgetPresentRating() override { services.hubRequests.ForgetPresentRating(); }
    void RequestPresentLeagueRankUp(const Metagame::LeagueRankingInfo& ranking, int32_t oldRank,
                                    int32_t newRank) override {
        services.hubRequests.RequestPresentLeagueRankUp({ranking, oldRank, newRank});
    }
    void ForgetPresentLeagueRankUpRequest() override { services.hubRequests.ForgetPresentLeagueRankUpRequest(); }

    int32_t GetOldLeagueRank() const override { return leagues->GetOldLeagueRank(); }
    void GetTopnLeague(std::function<void(const Metagame::LeagueRankingInfo&)> success,
                       std::function<void()> failure) override {
        constexpr int Seconds = 2;  // for which the player waits
        leagues->GetTopnLeague(std::move(success), std::move(failure), Seconds);
    }
    void RefreshShop() override { services.clients.CreateMetagameShopClient()->RefreshShop(); }
    void RefreshTournament() override { services.clients.CreateEventsClient()->RefreshTournament(); }

private:
    const ScreenServices& services;
    MatchWarning warning;
    const std::unique_ptr<Metagame::LeaguesClient> leagues;
};

}  // namespace Marrowvale
