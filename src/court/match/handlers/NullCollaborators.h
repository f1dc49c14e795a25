/*
 * Lets a match run with no follow-up prompts, league updates or refreshes: requests do nothing,
 * and queries return fixed answers.
 */
#pragma once

#include "court/match/handlers/MatchCollaborators.h"
#include "metagame/analytics/IAppAnalytics.h"

// Empty implementations of the interfaces in MatchCollaborators.h, for matches without a back-end and a hub.

namespace Gameplay {

class NullMatchAftermath : public IMatchAftermath {
public:
    void RequestPresentMatchWarning(const std::string&) override {}
    void RequestPresentDoubleOfferLoss() override {}
    bool ShouldPresentRating() const override { return false; }
    void RequestPresentRating() override {}
    void ForgetPresentRating() override {}
    void RequestPresentLeagueRankUp(const Metagame::LeagueRankingInfo&, int32_t, int32_t) override {}
    void ForgetPresentLeagueRankUpRequest() override {}
    int32_t GetOldLeagueRank() const override { return 0; }
    void GetTopnLeague(std::function<void(const Metagame::LeagueRankingInfo&)>,
                       std::function<void()> failure) override {
        // Fails at once, before GetTopnLeague returns, so a caller that waits for one of the two
        // callbacks still gets an answer. failure must hold a function, because calling an empty
        // std::function throws.
        failure();
    }
    void RefreshShop() override {}
    void RefreshTournament() override {}
};

using Monitoring::NullGameMonitor;

}  // namespace Gameplay
