#include "screens/matches/MatchKind.h"

#include <algorithm>

#include "court/match/results/MatchRewardHandlers.h"
#include "metagame/caches/CacheCollection.h"
#include "screens/matches/CourtWays.h"
#include "screens/matches/matchmaking/MatchmakingScreens.h"
#include "screens/matches/matchmaking/UIFriendMatchmakingHandler.h"
#include "screens/matches/matchmaking/UITourMatchmakingHandler.h"
#include "screens/matches/matchmaking/UITournamentMatchmakingHandler.h"

namespace Marrowvale {

namespace {

constexpr std::string_view TourNames[] = {"normalMatch", "botMatch"};
constexpr std::string_view TournamentNames[] = {"tournamentMatch", "botTournamentMatch", "tournamentLeagueMatch"};
constexpr std::string_view FriendNames[] = {"friendMatch"};

}  // namespace

const MatchKind TourMatch{
    .namesOfBackend = TourNames,
    .search = [](auto& screens, const auto& request) -> MatchKind::Search {
        return std::make_unique<UITourMatchmakingHandler>(screens, request.tour);
    },
    .rewards = [](const auto& match, const auto*, const auto& player) -> MatchKind::Rewards {
        return std::make_unique<Gameplay::TourMatchRewardHandler>(match, player);
    },
    .goBack = GoToMainMenu,
    .rematch = MatchKind::Rematch::ForTheFee,
    .hasVideoForDefeat = true,
};

const MatchKind TournamentMatch{
    .namesOfBackend = TournamentNames,
    .search = [](auto& screens, const auto& request) -> MatchKind::Search {
        return std::make_unique<UITournamentMatchmakingHandler>(
            screens, screens.services.caches.TournamentCache.SignedTournament(), request.burnWorstMatch);
    },
    .rewards = [](const auto& match, const auto* tournament, const auto& player) -> MatchKind::Rewards {
        return std::make_unique<Gameplay::TournamentMatchRewardHandler>(match, *tournament, player);
    },
    .goBack = [](auto& screens) { GoToEvents(screens, ActivityName::TournamentView); },
    .belongsToTournament = true,
};

const MatchKind FriendMatch{
    .namesOfBackend = FriendNames,
    .search = [](auto& screens, const auto&) -> MatchKind::Search {
        return std::make_unique<UIFriendMatchmakingHandler>(screens);
    },
    .rewards = [](const auto&, const auto*, const auto&) -> MatchKind::Rewards {
        return std::make_unique<Gameplay::NullMatchRewardHandler>();
    },
    .goBack = GoToMainMenu,
    .rematch = MatchKind::Rematch::ForNothing,
    .isForNothing = true,
};

const MatchKind LessonMatch;

const MatchKind* FindMatchKind(const std::string& nameOfBackend) {
    for (const MatchKind* kind : {&TourMatch, &TournamentMatch, &FriendMatch}) {
        if (std::ranges::find(kind->namesOfBackend, nameOfBackend) != kind->namesOfBackend.end()) return kind;
    }
    return nullptr;
}

}  // namespace Marrowvale
