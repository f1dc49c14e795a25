#pragma once

#include <array>

#include "screens/hub/home/UIOfferButtonScrollerWindow.h"
#include "screens/hub/home/UIPromotionActivityIconViewController.h"

namespace Marrowvale {

class UIMainHubViewController;
class UIViewControllerFactory;

// What lies beside the player in the hub: the promotions that run, taking turns, and rewards for a video.
class HomeOffers {
public:
    struct Places {
        Platform::Ref<UIOfferButtonScrollerWindow> promotions;
        Platform::Ref<Platform::Button> freeCoins, freeStrings;
    };
    HomeOffers(UIViewControllerFactory& screens, UIMainHubViewController& hub, Places places);

    // Whether a video is offered, which depends on what the player has.
    void SetupFreeRewards();

private:
    // Of each kind of promotion; nothing for one that does not run now.
    using Ends = std::array<DateTime, 5>;
    Ends EndsOfPromotions() const;
    void CheckPromotions();
    void ShowPromotions(const Ends& ends);
    void AddPromotion(UIPromotionActivityIconViewController::Promotion promotion, const std::string& activityName,
                      std::function<void()> show);
    void WatchCoinsVideo();
    void WatchStringsVideo();
    void SilenceMusic(bool silent);
    // Why there was no reward. The back-end may have counted enough of them.
    void Refuse(Platform::Button& button, const std::string& key, const std::string& code);

    UIViewControllerFactory& screens;
    UIMainHubViewController& hub;
    const Places places;
    Ends shownEnds{};
    std::vector<Platform::Subscription> clicks, icons;
};

}  // namespace Marrowvale
