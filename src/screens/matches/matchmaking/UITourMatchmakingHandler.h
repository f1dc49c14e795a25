#pragma once

#include "model/matches/TourConfig.h"
#include "screens/matches/matchmaking/OnlineMatchmakingHandlers.h"

namespace Metagame {
struct FoundMatch;
}

namespace Marrowvale {

// Finds opponents for matches on a tour, which is an arena with an entry fee and trophies.
class UITourMatchmakingHandler final : public QueueMatchmakingHandler {
public:
    UITourMatchmakingHandler(UIViewControllerFactory& screens, Metagame::UITourInfoHolder tour);

    void FoundMatch(const Metagame::MatchmakingData& match, const Gameplay::GameRemoteConfig& remoteConfig) override;
    void EnteredMatch(const Metagame::MatchmakingData& match) override;
    void FailedToEnterMatch(const std::string& code, const std::string& message) override { TellError(code, message); }
    void StartedMatch(const Metagame::MatchData& match, const Profile& player, const Profile& opponent) override;
    bool ConsumableSuggestionEnabled() const override;

private:
    void EnterQueue(OnMatchFound found, AfterRequest entered, OnFailure failed) override;
    void LeaveQueue(std::function<void()> success, OnCancelFailed failure) override {
        client->CancelMatch(std::move(success), std::move(failure));
    }
    void UnsubscribeFromRoutes() override { client->UnsubscribeFromRoutes(); }
    void TellEntered() override { analytics.EnteredMatchmaking(tour.TourNumber); }
    void TellPressedCancel() override { analytics.PressedCancelMatchmaking(tour.TourNumber); }
    void TellMinimized() override { analytics.MinimizedMatchmaking(tour.TourNumber); }
    void TellError(const std::string& code, const std::string& message) override {
        analytics.MatchmakingError(code, message, tour.TourNumber);
    }

    const Metagame::UITourInfoHolder tour;
    const std::unique_ptr<Metagame::IMatchmakingClient> client;
};

}  // namespace Marrowvale
