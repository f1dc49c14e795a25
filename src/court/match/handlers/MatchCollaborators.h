#pragma once

#include <cstdint>
#include <functional>
#include <string>

#include "court/match/results/MatchRewardHandlers.h"
#include "model/leagues/PlayerLeague.h"
#include "modules/monitoring/IGameMonitor.h"

// Interfaces through which match handlers use the match screen, the back-end, and the hub (the game's main menu).
namespace Gameplay {

// The match screen, which also shows the results.
class IMatchScreen {
public:
    virtual ~IMatchScreen() = default;

    virtual void ShowResults(const MatchResults& results) = 0;
    // Lets the player leave the results screen with a tap.
    virtual void ShowTapToContinue() = 0;
    virtual bool VictoryAnimationCompleted() const = 0;
    // The next two functions show the emoji and phrases that players send after the match. By default, they do nothing,
    // because nobody can send any in tutorial matches.
    virtual void ShowEmoji(int32_t playerId, const std::string& emojiId) {}
    virtual void ShowSpeech(int32_t playerId, const std::string& speechId) {}
};

// Handles what happens after a match: sends requests to the back-end, and prepares the popups that the hub shows when
// the player returns.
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

    // Returns the player's league rank from before this match, or 0 if they had none.
    virtual int32_t GetOldLeagueRank() const = 0;
    virtual void GetTopnLeague(std::function<void(const Metagame::LeagueRankingInfo&)> success,
                               std::function<void()> failure) = 0;
    virtual void RefreshShop() = 0;
    virtual void RefreshTournament() = 0;
};

using Monitoring::IGameMonitor;

}  // namespace Gameplay
