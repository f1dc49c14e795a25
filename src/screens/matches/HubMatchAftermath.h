#pragma once

#include "court/match/handlers/MatchCollaborators.h"
#include "screens/hub/UIMainHubPresentRequestPool.h"

namespace Metagame {
class LeaguesClient;
}

namespace Marrowvale {

struct ScreenServices;

// After a match, reloads the data that the match may have changed, such as the player's rank, and requests the popups
// that the hub shows when the player returns.
class HubMatchAftermath final : public Gameplay::IMatchAftermath {
public:
    // `services` must outlive the match.
    explicit HubMatchAftermath(const ScreenServices& services);
    ~HubMatchAftermath() override;

    void RequestPresentMatchWarning(const std::string& textKey) override;
    void RequestPresentDoubleOfferLoss() override { hub.RequestPresentDoubleOfferLoss(); }
    bool ShouldPresentRating() const override;
    void RequestPresentRating() override { hub.RequestPresentRating(); }
    void ForgetPresentRating() override { hub.ForgetPresentRating(); }
    void RequestPresentLeagueRankUp(const Metagame::LeagueRankingInfo& ranking, int32_t oldRank,
                                    int32_t newRank) override {
        hub.RequestPresentLeagueRankUp({ranking, oldRank, newRank});
    }
    void ForgetPresentLeagueRankUpRequest() override { hub.ForgetPresentLeagueRankUpRequest(); }

    int32_t GetOldLeagueRank() const override;
    void GetTopnLeague(std::function<void(const Metagame::LeagueRankingInfo&)> success,
                       std::function<void()> failure) override;
    void RefreshShop() override;
    void RefreshTournament() override;

private:
    const ScreenServices& services;
    UIMainHubPresentRequestPool& hub;
    MatchWarning warning;
    const std::unique_ptr<Metagame::LeaguesClient> leagues;
};

}  // namespace Marrowvale
