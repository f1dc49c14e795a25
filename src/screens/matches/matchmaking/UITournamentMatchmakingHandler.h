#pragma once

#include "metagame/clients/matches/TournamentMatchmakingClient.h"
#include "screens/matches/matchmaking/OnlineMatchmakingHandlers.h"

namespace Metagame {
struct FoundMatch;
class PlayerTournamentInfo;
}  // namespace Metagame

namespace Marrowvale {

// Finds opponents in the player's tournament.
class UITournamentMatchmakingHandler final : public QueueMatchmakingHandler {
public:
    // The player must have signed up. If `burnWorstMatch` is true, the player has already played all matches of the
    // round, and pays for another one that replaces their worst match.
    UITournamentMatchmakingHandler(UIViewControllerFactory& screens,
                                   std::shared_ptr<const Metagame::PlayerTournamentInfo> tournament,
                                   bool burnWorstMatch);
    ~UITournamentMatchmakingHandler() override;

    void FoundMatch(const Metagame::MatchmakingData& match, const Gameplay::GameRemoteConfig& remoteConfig) override {
        analytics.FoundMatchOnTournamentMatchmaking(*tournament, match.MatchId, Opponent(match), remoteConfig.MaxTTL);
    }
    void EnteredMatch(const Metagame::MatchmakingData& match) override {
        analytics.EnteredMatchFromTournamentMatchmaking(*tournament, match.MatchId, Opponent(match));
    }
    void FailedToEnterMatch(const std::string& code, const std::string& message) override { TellError(code, message); }
    void StartedMatch(const Metagame::MatchData& match, const Profile& player, const Profile& opponent) override;
    bool ConsumableSuggestionEnabled() const override { return true; }

private:
    void EnterQueue(OnMatchFound found, AfterRequest entered, OnFailure failed) override;
    void LeaveQueue(std::function<void()> success, OnCancelFailed failure) override {
        client->CancelMatch(std::move(success), std::move(failure));
    }
    void UnsubscribeFromRoutes() override { client->UnsubscribeFromRoutes(); }
    void TellEntered() override { analytics.EnteredTournamentMatchmaking(*tournament); }
    void TellPressedCancel() override { analytics.PressedCancelTournamentMatchmaking(*tournament); }
    void TellMinimized() override { analytics.MinimizedTournamentMatchmaking(*tournament); }
    void TellError(const std::string& code, const std::string& message) override {
        analytics.TournamentMatchmakingError(*tournament, code, message);
    }

    const std::shared_ptr<const Metagame::PlayerTournamentInfo> tournament;
    const bool burnWorstMatch;
    const std::unique_ptr<Metagame::ITournamentMatchmakingClient> client;
};

}  // namespace Marrowvale
