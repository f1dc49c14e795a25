#pragma once

#include <memory>
#include <span>
#include <string>
#include <string_view>

namespace Gameplay {
class IMatchRewardHandler;
struct RewardedPlayer;
}  // namespace Gameplay
namespace Metagame {
struct MatchData;
class PlayerTournamentInfo;
}  // namespace Metagame

class IUIMatchmakingHandler;

namespace Marrowvale {

struct MatchmakingRequest;
class UIViewControllerFactory;

// Describes what is special about a kind of match, from the search for an opponent to the player's return to the hub.
struct MatchKind {
    using Rewards = std::unique_ptr<Gameplay::IMatchRewardHandler>;
    using Search = std::unique_ptr<IUIMatchmakingHandler>;
    enum class Rematch { Never, ForTheFee, ForNothing };

    std::span<const std::string_view> namesOfBackend = {};
    Search (*search)(UIViewControllerFactory& screens, const MatchmakingRequest& request) = nullptr;
    // Creates the reward handler. If the match belongs to a tournament, "tournament" must outlive the handler.
    Rewards (*rewards)(const Metagame::MatchData& match, const Metagame::PlayerTournamentInfo* tournament,
                       const Gameplay::RewardedPlayer& player) = nullptr;
    void (*goBack)(UIViewControllerFactory& screens) = nullptr;
    Rematch rematch = Rematch::Never;
    bool isForNothing = false;         // no coins, trophies or racket strings are at stake
    bool belongsToTournament = false;  // card levels are capped, and players can't forfeit
    bool hasVideoForDefeat = false;
};

extern const MatchKind TourMatch, TournamentMatch, FriendMatch;
// The match at the end of the tutorial. Most fields are empty, because the tutorial itself starts the match and leads
// the player out of it.
extern const MatchKind LessonMatch;

// Returns the kind of match that has this name in the back-end's messages. Returns null if there is none.
const MatchKind* FindMatchKind(const std::string& nameOfBackend);

}  // namespace Marrowvale
