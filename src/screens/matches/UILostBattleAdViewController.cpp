#include "screens/matches/UILostBattleAdViewController.h"

#include <cmath>

#include "match/building/MatchServices.h"
#include "metagame/caches/CacheCollection.h"
#include "metagame/clients/ClientFactory.h"
#include "screens/matches/DefeatRefund.h"
#include "ui/wireframe/UITennisSceneWireframe.h"

namespace Marrowvale {

bool UILostBattleAdViewController::IsAvailable(const ScreenServices& services) {
    // Don't offer the video without a connection to the back-end, because the back-end pays the reward. The game
    // reconnects only after the match.
    return services.ads.CanGetLoseMatchAds() && !services.caches.PlayerShopCache.LoseMatchAdsLimitReached() &&
           !services.clients.Connection().IsDisconnected();
}

UILostBattleAdViewController::UILostBattleAdViewController(UILostBattleAdView& view, UIViewControllerFactory& screens,
                                                           const Metagame::UITourInfoHolder& tour)
    : ViewControllerImplementation(view), screens(screens), tour(tour) {
    const Utils::LoseMatchAds& offer = screens.services.match.configuration.RemoteConfiguration().LoseMatchAds;
    const float refund = std::ceil(offer.RewardMultiplier * static_cast<float>(tour.EntryFee));
    const std::string limit = std::to_string(offer.AdsLimit);
    view.coinNum->SetText("<size=66>x</size>" + std::to_string(static_cast<int>(refund)));
    view.watchTimes->SetText(std::to_string(screens.services.caches.PlayerShopCache.LoseMatchAdsCount()) + "/" + limit);
    view.description->SetText(screens.Say("half_enter_fee_for_fail", {limit}));
    Subscribe(view.close->onClick, [this] { Close(); });
    Subscribe(view.watch->onClick, [this] {
        OnWatch();
        Close();
    });
}

// Starts the video. The offer closes right after this call, so the callbacks must not use anything that belongs to this
// screen.
void UILostBattleAdViewController::OnWatch() {
    if (!IsAvailable(screens.services)) {  // it was available when the offer opened
        return screens.services.wireframe.ShowMessage(screens.Say("alert_no_video_available"));
    }
    screens.services.ads.LoseMatchAdsReward(
        [&screens = screens, tourId = tour.TourId] {
            screens.services.caches.PlayerShopCache.IncrementLoseMatchAdsCount();
            DefeatRefund(screens).Earn(tourId);
        },
        [&screens = screens](const std::string&, const std::string&) {
            screens.services.wireframe.ShowMessage(screens.Say("alert_no_video_available"));
        });
}

}  // namespace Marrowvale
