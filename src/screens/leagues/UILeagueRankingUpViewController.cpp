#include "screens/leagues/UILeagueRankingUpViewController.h"

#include "metagame/caches/CacheCollection.h"

namespace Marrowvale {

UILeagueRankingUpViewController::UILeagueRankingUpViewController(UILeagueRankingPopupView& view,
                                                                 UIViewControllerFactory& screens,
                                                                 const LeagueRankUpRequest& request)
    : ViewControllerImplementation(view) {
    const ScreenServices& services = screens.services;
    const auto& league = services.configs.LeaguesConfig.GetLeagueInfo(services.caches.LeagueCache.Type());
    view.Setup(league, request.ranking, services.texts);
    view.ranking->SlideToPlace(request.previousPosition, request.newPosition);
    Subscribe(view.exit->onClick, [this] { Close(); });
}

}  // namespace Marrowvale
