#pragma once

#include <cstdint>
#include <functional>
#include <string>

#include "court/match/results/MatchRewardHandlers.h"
#include "model/leagues/PlayerLeague.h"
#include "modules/monitoring/IGameMonitor.h"

// What match handlers ask of screens, hub and back-end.
namespace Gameplay {

// The screen of a match, which turns into that of its end.
class IMatchScreen {
public:
    virtual ~IMatchScreen() = default;

    virtual void ShowResults(const MatchResults& results) = 0;
    // The player may leave the results.
    virtual void ShowTapToContinue() = 0;
    virtual bool VictoryAnimationCompleted() const = 0;
    // What people say to each other after a match. Nobody does after one against the game itself.
    virtual void ShowEmoji(int32_t playerId, const std::string& emojiId) {}
    virtual void ShowSpeech(int32_t playerId, const std::string& speechId) {}
};

// What comes of a match outside of it: news from the back-end, and what the hub will show when the player is
// back.
class IMatchAftermath {
public:
    virtual ~IMatchAftermath() = default;

    virtual void RequestPresentMatchWarning(const std::string& textKey) = 0;
    virtual void RequestPresentDoubleOfferLoss() = 0;
    virtual bool ShouldPresentRating() const = 0;
    virtual void RequestPresentRating() = 0;
    virtual void ForgetPresentRating() = 0;
    virtual void RequestPresentLeagueRankUp(const Metagame::LeagueRankingInfo& ranking, int32_t oldRank,
                                            int32_t newRank) = 0;
    virtual void ForgetPresentLeagueRankUpRequest() = 0;

    // The rank when the player went to find this match; 0 without one.
    virtual int32_t GetOldLeagueRank() const = 0;
    virtual void GetTopnLeague(std::function<void(const Metagame::LeagueRankingInfo&)> success,
                               std::function<void()> failure) = 0;
    virtual void RefreshShop() = 0;
    virtual void RefreshTournament() = 0;
};

using Monitoring::IGameMonitor;

}  // namespace Gameplay
