#pragma once

#include <array>

#include "screens/hub/home/UIOfferButtonScrollerWindow.h"
#include "screens/hub/home/UIPromotionActivityIconViewController.h"

namespace Marrowvale {

class UIMainHubViewController;
class UIViewControllerFactory;

// The offers next to the player's character in the hub: icons of the running promotions, which appear in turn, and
// buttons for free rewards that the player gets for watching a video.
class HomeOffers {
public:
    struct Places {
        Platform::Ref<UIOfferButtonScrollerWindow> promotions;
        Platform::Ref<Platform::Button> freeCoins, freeStrings;
    };
    HomeOffers(UIViewControllerFactory& screens, UIMainHubViewController& hub, Places places);

    // Shows or hides the buttons for free coins and strings, depending on how many coins and racket strings the player
    // owns.
    void SetupFreeRewards();

private:
    // The end of each kind of promotion. DateTime() if that promotion isn't running.
    using Ends = std::array<DateTime, 5>;
    Ends EndsOfPromotions() const;
    void CheckPromotions();
    void ShowPromotions(const Ends& ends);
    void AddPromotion(UIPromotionActivityIconViewController::Promotion promotion, const std::string& activityName,
                      std::function<void()> show);
    void WatchCoinsVideo();
    void WatchStringsVideo();
    void SilenceMusic(bool silent);
    // Tells the player why they got no reward for the video. Hides the button if the player has reached the back-end's
    // limit for such rewards.
    void Refuse(Platform::Button& button, const std::string& key, const std::string& code);

    UIViewControllerFactory& screens;
    UIMainHubViewController& hub;
    const Places places;
    Ends shownEnds{};
    std::vector<Platform::Subscription> clicks, icons;
};

}  // namespace Marrowvale
