#pragma once

#include "match/client/matchmaking/IUIMatchmakingHandler.h"
#include "ui/screens/UIViewControllerFactory.h"

namespace Marrowvale {

// Finds opponents for a tour.
class UITourMatchmakingHandler final : public IUIMatchmakingHandler {
public:
    UITourMatchmakingHandler(UIViewControllerFactory& screens, Metagame::UITourInfoHolder tour);

    void RequestMatch(std::function<void(float)> success) override;
    void CancelMatch() override;
    void ForceCancelMatch() override;

    void FoundMatch(const Metagame::MatchmakingData& match, const Gameplay::GameRemoteConfig& remoteConfig) override;
    void EnteredMatch(const Metagame::MatchmakingData& match) override;
    void FailedToEnterMatch(const std::string& code, const std::string& message) override;
    void CanceledMatch() override { analytics.MatchCancelled(); }
    void StartedMatch(const Metagame::MatchData& match, const Profile& player, const Profile& opponent) override;

    bool ConsumableSuggestionEnabled() const override;
    Metagame::MatchData CreateMatchData(const Metagame::MatchmakingData& match,
                                        const Server::PrepareMatchMessage& message) const override;
    BuiltMatch CreateMatch(const Gameplay::GameRemoteConfig& remoteConfig, const Metagame::MatchData& match,
                           Gameplay::IGameplayClient& client, std::function<void(bool)> exit) override;

private:
    Analytics::FoundOpponent Opponent(const Metagame::MatchmakingData& match) const;
    void OnCancelFailed(const std::string& code);

    UIViewControllerFactory& screens;
    Analytics::IAppAnalytics& analytics;
    const Metagame::UITourInfoHolder tour;
    const std::unique_ptr<Metagame::IMatchmakingClient> client;
    bool foundMatch = false, cancelling = false;
    const std::shared_ptr<char> life = std::make_shared<char>();  // answers may come after the screen has closed
};

}  // namespace Marrowvale
