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

// A friendly match brings nothing.
class NullMatchRewardHandler final : public IMatchRewardHandler {
public:
    void HandleReward(const MatchResults&) override {}
};

// The caches that a match changes.
struct RewardedPlayer {
    Metagame::PlayerCache& player;
    Metagame::PlayerInventoryCache& inventory;
    Metagame::OneTimeOfferCache& offers;
    const Metagame::TourConfig& tours;
    Analytics::IAppAnalytics& analytics;
};

// Trophies, money, tours, rating, the shop's offer and what was used up.
class MatchRewardHandler final : public IMatchRewardHandler {
public:
    explicit MatchRewardHandler(const RewardedPlayer& rewarded) : rewarded(rewarded) {}
    void HandleReward(const MatchResults& results) override;

private:
    const RewardedPlayer rewarded;
};

// The same, and the count of wins and defeats.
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

// Only money counts, and wins; trophies belong to the ladder.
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

// The two matches of the tutorial.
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

// The player's own result, and that of the first who is somebody else.
struct OwnAndOpponent {
    const Server::EndMatchPlayerResult& own;
    const Server::EndMatchPlayerResult& opponent;
    bool won;

    OwnAndOpponent(const MatchResults& results, const std::string& publicId);
};

}  // namespace Gameplay
