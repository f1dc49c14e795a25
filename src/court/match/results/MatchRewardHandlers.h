#pragma once

#include <memory>

#include "court/hud/IMatchHandler.h"
#include "match/data/MatchData.h"

namespace Analytics {
class IAppAnalytics;
}
namespace Metagame {
class OneTimeOfferCache;
class PlayerCache;
class PlayerInventoryCache;
class PlayerTournamentInfo;
class TourConfig;
}  // namespace Metagame

namespace Gameplay {

// Does nothing, because friendly matches have no rewards.
class NullMatchRewardHandler final : public IMatchRewardHandler {
public:
    void HandleReward(const MatchResults&) override {}
};

// The dependencies of reward handlers: the caches that they update after a match, the arenas' configuration, and the
// analytics to which they report the changes.
struct RewardedPlayer {
    Metagame::PlayerCache& player;
    Metagame::PlayerInventoryCache& inventory;
    Metagame::OneTimeOfferCache& offers;
    const Metagame::TourConfig& tours;
    Analytics::IAppAnalytics& analytics;
};

// Updates the player's trophies, currencies, unlocked arenas, rating and used-up items, and the shop's offer.
class MatchRewardHandler final : public IMatchRewardHandler {
public:
    explicit MatchRewardHandler(const RewardedPlayer& rewarded) : rewarded(rewarded) {}
    void HandleReward(const MatchResults& results) override;

private:
    const RewardedPlayer rewarded;
};

// Does the same as MatchRewardHandler, and also counts wins and losses.
class TourMatchRewardHandler final : public IMatchRewardHandler {
public:
    TourMatchRewardHandler(Metagame::MatchData match, const RewardedPlayer& rewarded)
        : match(std::move(match)), rewarded(rewarded), common(rewarded) {}
    void HandleReward(const MatchResults& results) override;

private:
    Metagame::MatchData match;
    const RewardedPlayer rewarded;
    MatchRewardHandler common;
};

// Updates currencies, wins, losses and used-up items. Tournaments don't change trophies.
class TournamentMatchRewardHandler final : public IMatchRewardHandler {
public:
    TournamentMatchRewardHandler(Metagame::MatchData match, const Metagame::PlayerTournamentInfo& tournament,
                                 const RewardedPlayer& rewarded)
        : match(std::move(match)), tournament(tournament), rewarded(rewarded) {}
    void HandleReward(const MatchResults& results) override;

private:
    Metagame::MatchData match;
    const Metagame::PlayerTournamentInfo& tournament;
    const RewardedPlayer rewarded;
};

// The next two classes update the caches after a tutorial match, and report the tutorial's progress to the analytics.
class OnboardFullMatchRewardHandler final : public IMatchRewardHandler {
public:
    explicit OnboardFullMatchRewardHandler(const RewardedPlayer& rewarded) : rewarded(rewarded), common(rewarded) {}
    void HandleReward(const MatchResults& results) override;

private:
    const RewardedPlayer rewarded;
    MatchRewardHandler common;
};

class OnboardShortMatchRewardHandler final : public IMatchRewardHandler {
public:
    explicit OnboardShortMatchRewardHandler(const RewardedPlayer& rewarded) : rewarded(rewarded), common(rewarded) {}
    void HandleReward(const MatchResults& results) override;

private:
    const RewardedPlayer rewarded;
    MatchRewardHandler common;
};

// The results of the player and of the opponent.
struct OwnAndOpponent {
    const Server::EndMatchPlayerResult& own;
    const Server::EndMatchPlayerResult& opponent;
    bool won;

    OwnAndOpponent(const MatchResults& results, const std::string& publicId);
};

}  // namespace Gameplay
