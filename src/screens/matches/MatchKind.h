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

// All that differs between the kinds of matches, for the screens from the search to the way back.
struct MatchKind {
    using Rewards = std::unique_ptr<Gameplay::IMatchRewardHandler>;
    using Search = std::unique_ptr<IUIMatchmakingHandler>;
    enum class Rematch { Never, ForTheFee, ForNothing };

    std::span<const std::string_view> namesOfBackend = {};
    Search (*search)(UIViewControllerFactory& screens, const MatchmakingRequest& request) = nullptr;
    // The tournament, if it is one of its matches, must outlive what takes the rewards.
    Rewards (*rewards)(const Metagame::MatchData& match, const Metagame::PlayerTournamentInfo* tournament,
                       const Gameplay::RewardedPlayer& player) = nullptr;
    void (*goBack)(UIViewControllerFactory& screens) = nullptr;
    Rematch rematch = Rematch::Never;
    bool isForNothing = false;         // neither coins nor strings are at stake, only the honour
    bool belongsToTournament = false;  // whose league caps the cards, and which nobody gives up
    bool hasVideoForDefeat = false;
};

extern const MatchKind TourMatch, TournamentMatch, FriendMatch;
// At the end of the first lessons, which lead to it and back themselves.
extern const MatchKind LessonMatch;

// Nothing for a name that the back-end gives to no match with an opponent.
const MatchKind* FindMatchKind(const std::string& nameOfBackend);

}  // namespace Marrowvale
