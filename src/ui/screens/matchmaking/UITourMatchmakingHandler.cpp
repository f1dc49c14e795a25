#include "ui/screens/matchmaking/UITourMatchmakingHandler.h"

#include "net/messages/SessionMessages.h"
#include "ui/screens/match/UIMatchViewController.h"

namespace Marrowvale {

UITourMatchmakingHandler::UITourMatchmakingHandler(UIViewControllerFactory& screens, Metagame::UITourInfoHolder tour)
    : screens(screens),
      analytics(screens.services.analytics),
      tour(std::move(tour)),
      client(screens.services.clients.CreateMatchmakingClient()) {}

void UITourMatchmakingHandler::RequestMatch(std::function<void(float)> success) {
    const auto late = [this](auto handle) {
        return [life = std::weak_ptr(life), handle = std::move(handle)](auto&&... args) {
            if (!life.expired()) handle(std::forward<decltype(args)>(args)...);
        };
    };
    client->RequestMatch(
        late([this](const Metagame::MatchmakingData& match, std::unique_ptr<Gameplay::IGameplayClient> found,
                    const Gameplay::GameRemoteConfig& remoteConfig) {
            foundMatch = true;
            MatchFound(match, found, remoteConfig);
        }),
        late([this, success = std::move(success)](float estimatedSeconds) {
            analytics.EnteredMatchmaking(tour.TourNumber);
            if (success) success(estimatedSeconds);
        }),
        late([this](const std::string& code, const std::string& message) {
            analytics.MatchmakingError(code, message, tour.TourNumber);
            MatchFailed();
        }),
        tour.TourId, ConsumableSuggestionEnabled());
}

void UITourMatchmakingHandler::CancelMatch() {
    if (cancelling) return;
    analytics.PressedCancelMatchmaking(tour.TourNumber);
    cancelling = true;
    client->CancelMatch(
        [this, life = std::weak_ptr(life)] {
            if (!life.expired()) MatchCancelled();
        },
        [this, life = std::weak_ptr(life)](const std::string& code) {
            if (!life.expired()) OnCancelFailed(code);
        });
}

// Who waits for nothing any more has left. Once there is a match, the player goes on to it.
void UITourMatchmakingHandler::OnCancelFailed(const std::string& code) {
    analytics.MatchmakingError(code, "RequestCancelMatch error " + code, tour.TourNumber);
    const bool isGone = code.find("404") != code.npos && code.find("400") == code.npos;
    if (!isGone || foundMatch) {
        cancelling = false;
        return;
    }
    client->UnsubscribeFromRoutes();
    MatchCancelled();
}

void UITourMatchmakingHandler::ForceCancelMatch() {
    if (foundMatch) return;
    analytics.MinimizedMatchmaking(tour.TourNumber);
    client->UnsubscribeFromRoutes();
    client->CancelMatch([] {}, [](const std::string&) {});
    MatchCancelled();
}

Analytics::FoundOpponent UITourMatchmakingHandler::Opponent(const Metagame::MatchmakingData& match) const {
    const Profile& opponent = match.GetOpponentProfile(screens.services.caches.PlayerCache.PublicId());
    return {opponent.Trophies, opponent.IsBot(), match.MatchQuality, opponent.Mu, opponent.Sigma};
}

void UITourMatchmakingHandler::FoundMatch(const Metagame::MatchmakingData& match,
                                          const Gameplay::GameRemoteConfig& remoteConfig) {
    analytics.FoundMatch(tour.TourNumber, Opponent(match), remoteConfig.MaxTTL);
}

void UITourMatchmakingHandler::EnteredMatch(const Metagame::MatchmakingData& match) {
    analytics.EnteredMatchFromMatchmaking(tour.TourNumber, match.MatchId, Opponent(match));
}

void UITourMatchmakingHandler::FailedToEnterMatch(const std::string& code, const std::string& message) {
    analytics.MatchmakingError(code, message, tour.TourNumber);
}

void UITourMatchmakingHandler::StartedMatch(const Metagame::MatchData& match, const Profile& player, const Profile& opponent) {
    analytics.StartMatchEvent(tour.TourNumber, match.MatchId, player, opponent);
}

bool UITourMatchmakingHandler::ConsumableSuggestionEnabled() const {
    const ScreenServices& services = screens.services;
    return services.caches.PlayerCache.HighestUnlockedTour(services.configs.TourConfig).TourNumber > 0;
}

Metagame::MatchData UITourMatchmakingHandler::CreateMatchData(const Metagame::MatchmakingData& match,
                                                              const Server::PrepareMatchMessage& message) const {
    const Metagame::GameIdsByPlayer ids(message.GameIds.begin(), message.GameIds.end());
    return Metagame::CreateMatchData(match, ids, message.Seed, message.StartDelay);
}

IUIMatchmakingHandler::BuiltMatch UITourMatchmakingHandler::CreateMatch(const Gameplay::GameRemoteConfig& remoteConfig,
                                                                        const Metagame::MatchData& match,
                                                                        Gameplay::IGameplayClient& gameplay,
                                                                        std::function<void(bool)> exit) {
    auto& screen = UI::Framework::Of(screens.services.engine)
                       .Create<UIMatchViewController>("MatchView", screens, tour, remoteConfig, match, gameplay, std::move(exit));
    return {&screen, screen.World()};
}

}  // namespace Marrowvale
