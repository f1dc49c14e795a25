#pragma once

#include "core/logging/ExceptionReports.h"
#include "core/logging/Logger.h"
#include "screens/matches/matchmaking/OnlineMatchmakingHandlers.h"

namespace Metagame {
struct FoundMatch;
}

namespace Marrowvale {

// Handles matches on which two friends have already agreed. The functions that search for an opponent only log an
// error, because no search is necessary.
class UIFriendMatchmakingHandler final : public OnlineMatchmakingHandler {
public:
    explicit UIFriendMatchmakingHandler(UIViewControllerFactory& screens)
        : OnlineMatchmakingHandler(screens, FriendMatch) {}

    void RequestMatch(std::function<void(float)>) override { TellThatThereIsNoQueue(); }
    void CancelMatch() override { TellThatThereIsNoQueue(); }
    void ForceCancelMatch() override { TellThatThereIsNoQueue(); }

    void FoundMatch(const Metagame::MatchmakingData& match, const Gameplay::GameRemoteConfig& remoteConfig) override {
        analytics.FoundMatch(FriendMatchDefaultTour, Opponent(match), remoteConfig.MaxTTL);
    }
    void EnteredMatch(const Metagame::MatchmakingData& match) override {
        analytics.EnteredMatchFromFriendsBattle(FriendMatchDefaultTour, match.MatchId);
    }
    void FailedToEnterMatch(const std::string& code, const std::string& message) override {
        analytics.FriendMatchmakingError(code, message);
    }
    void StartedMatch(const Metagame::MatchData& match, const Profile& player, const Profile& opponent) override {
        analytics.SetFriendMatchMemory(FriendMatchDefaultTour, match.MatchId, match.Region, player.PlayerId,
                                       opponent.PlayerId);
        analytics.StartFriendMatchEvent(FriendMatchDefaultTour, match.MatchId, player, opponent);
    }
    bool ConsumableSuggestionEnabled() const override { return true; }

private:
    static constexpr int32_t FriendMatchDefaultTour = 1;

    static void TellThatThereIsNoQueue() {
        Logger::LogError("Can't enter normal matchmaking queue when requesting a match with player");
    }
};

}  // namespace Marrowvale
