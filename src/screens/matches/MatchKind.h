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

// Everything that differs between the kinds of matches, for all screens from matchmaking to the return to the hub.
struct MatchKind {
    using Rewards = std::unique_ptr<Gameplay::IMatchRewardHandler>;
    using Search = std::unique_ptr<IUIMatchmakingHandler>;
    enum class Rematch { Never, ForTheFee, ForNothing };

    std::span<const std::string_view> namesOfBackend = {};
    Search (*search)(UIViewControllerFactory& screens, const MatchmakingRequest& request) = nullptr;
    // The tournament, if the match belongs to one, must outlive the returned reward handler.
    Rewards (*rewards)(const Metagame::MatchData& match, const Metagame::PlayerTournamentInfo* tournament,
                       const Gameplay::RewardedPlayer& player) = nullptr;
    void (*goBack)(UIViewControllerFactory& screens) = nullptr;
    Rematch rematch = Rematch::Never;
    bool isForNothing = false;         // no coins or strings are at stake
    bool belongsToTournament = false;  // the league caps the cards' levels, and nobody can forfeit
    bool hasVideoForDefeat = false;
};

extern const MatchKind TourMatch, TournamentMatch, FriendMatch;
// The match at the end of the tutorial. It has no search and no way back, because the tutorial handles both.
extern const MatchKind LessonMatch;

// Returns null if the back-end uses this name for no match with an opponent.
const MatchKind* FindMatchKind(const std::string& nameOfBackend);

}  // namespace Marrowvale
