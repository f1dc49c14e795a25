#include "screens/matches/matchmaking/UITourMatchmakingHandler.h"

#include "metagame/caches/CacheCollection.h"
#include "metagame/clients/ClientFactory.h"

namespace Marrowvale {

UITourMatchmakingHandler::UITourMatchmakingHandler(UIViewControllerFactory& screens, Metagame::UITourInfoHolder tour)
    : QueueMatchmakingHandler(screens, TourMatch),
      tour(std::move(tour)),
      client(screens.services.clients.CreateMatchmakingClient()) {}

void UITourMatchmakingHandler::EnterQueue(OnMatchFound found, AfterRequest entered, OnFailure failed) {
    client->RequestMatch(std::move(found), std::move(entered), std::move(failed), tour.TourId,
                         ConsumableSuggestionEnabled());
}

bool UITourMatchmakingHandler::ConsumableSuggestionEnabled() const {
    const ScreenServices& services = screens.services;
    return services.caches.PlayerCache.HighestUnlockedTour(services.configs.TourConfig).TourNumber > 0;
}

void UITourMatchmakingHandler::FoundMatch(const Metagame::MatchmakingData& match,
                                          const Gameplay::GameRemoteConfig& remoteConfig) {
    analytics.FoundMatch(tour.TourNumber, Opponent(match), remoteConfig.MaxTTL);
    analytics.TutorialStepCompleted("10_1");
}

void UITourMatchmakingHandler::EnteredMatch(const Metagame::MatchmakingData& match) {
    analytics.EnteredMatchFromMatchmaking(tour.TourNumber, match.MatchId, Opponent(match));
    analytics.TutorialStepCompleted("10_2");
}

void UITourMatchmakingHandler::StartedMatch(const Metagame::MatchData& match, const Profile& player,
                                            const Profile& opponent) {
    analytics.StartMatchEvent(tour.TourNumber, match.MatchId, player, opponent);
    analytics.TutorialStepCompleted("10_3");
}

}  // namespace Marrowvale
