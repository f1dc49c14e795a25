/*
 * Implements the interfaces for analytics, for what follows a match and for monitoring with
 * methods that do nothing, so that match code can call them without asking whether anybody
 * listens. The classes hold no state, and their calls may come in any order. Where an answer is
 * due, it is the one that leads to no further action: false, zero or a reported failure.
 */
#pragma once

#include "match/client/handlers/MatchCollaborators.h"
#include "match/client/results/IMatchAnalytics.h"

// For matches without a back-end and a hub.

namespace Analytics {

// Drops its arguments unread, so an event reported here leaves no trace. A method added to
// IMatchAnalytics as pure virtual needs an empty body here too, or the class can no longer be
// created.
class NullMatchAnalytics : public IMatchAnalytics {
public:
    void WonMatch(const Profile&, const Profile&, const Outcome&, int32_t, int32_t) override {}
    void LostMatch(const Profile&, const Profile&, const Outcome&, int32_t, int32_t) override {}
    void WonTournamentMatch(const Metagame::PlayerTournamentInfo&, const Profile&, const Profile&,
                            const Outcome&) override {}
    void LostTournamentMatch(const Metagame::PlayerTournamentInfo&, const Profile&, const Profile&,
                             const Outcome&) override {}
    void TourUnlocked(int32_t, int32_t, int32_t) override {}
    void ConsumedItem(const Metagame::PlayerItemInfo&, const std::string&) override {}
    void TrophiesVariation(int32_t, int32_t) override {}
    void CoinsVariation(int32_t, const std::string&) override {}
    void CurrencyReSyncEvent(const Balance&, const Balance&, bool) override {}
    void TutorialStepCompleted(const std::string&) override {}
    void TutorialWinScreen() override {}
    void TutorialWonMatch(int32_t, int32_t) override {}
    void TutorialLostMatch(int32_t, int32_t) override {}
    void MatchCancelled() override {}
    void UserDisconnectedFromMatch() override {}
    void UserReconnectedToMatch() override {}
    void UserMinimizedMatch() override {}
    void GameplayNeedRestart() override {}
    void ReceivePositionWaitTime(const std::vector<int32_t>&) override {}
    void ResetMatchMemory() override {}
};

}  // namespace Analytics

namespace Gameplay {

// Not final, so a class for a special kind of match can derive from it and override only what it
// needs.
class NullMatchAftermath : public IMatchAftermath {
public:
    void RequestPresentMatchWarning(const std::string&) override {}
    void RequestPresentDoubleOfferLoss() override {}
    // Always false, even after RequestPresentRating, since requests are not remembered.
    bool ShouldPresentRating() const override { return false; }
    void RequestPresentRating() override {}
    void ForgetPresentRating() override {}
    void RequestPresentLeagueRankUp(const Metagame::LeagueRankingInfo&, int32_t, int32_t) override {}
    void ForgetPresentLeagueRankUpRequest() override {}
    // Zero stands for no remembered rank here; RequestPresentLeagueRankUp does not change it.
    int32_t GetOldLeagueRank() const override { return 0; }
    void GetTopnLeague(std::function<void(const Metagame::LeagueRankingInfo&)>,
                       std::function<void()> failure) override {
        // Reports failure at once, before GetTopnLeague returns, so that a caller who waits for
        // one of the two callbacks is not left waiting. The success callback is never used. The
        // failure callback must not be empty, because calling an empty std::function throws.
        failure();
    }
    void RefreshShop() override {}
    void RefreshTournament() override {}
};

// Start and Complete need not be paired here, as neither keeps anything.
class NullGameMonitor final : public IGameMonitor {
public:
    void Start(const std::string&) override {}
    void Complete() override {}
};

}  // namespace Gameplay
