#pragma once

#include <functional>
#include <string>

#include "screens/UIViewControllerFactory.h"
#include "screens/hub/HubTabs.h"
#include "ui/views/ViewController.h"

// The hub, and screens of other packages that lead away from it.
namespace Marrowvale {

class UIMainHubViewController;

struct MainHubRequest {
    using Screen = UIMainHubViewController;
    HubTab firstTab = HubTab::Home;  // home, too, for a tab without a page
};

// A player's profile, which may be one's own.
struct ProfileRequest {
    using Screen = UI::ViewController;
    UIMainHubViewController& hub;
    std::string publicId;
    int initialTab = 0;
};

// News and mails.
struct InboxRequest {
    using Screen = UI::ViewController;
    UIMainHubViewController& hub;
};

struct FriendsRankingRequest {
    using Screen = UI::ViewController;
    UIMainHubViewController& hub;
};

// Tells somebody who owes coins or gems that he cannot play before he has some, and leads to the shop.
struct NegativeGemsPopupRequest {
    using Screen = UI::ViewController;
    UIMainHubViewController& hub;
};

// The way from a screen to a player's profile.
inline std::function<void()> WayToProfile(UIViewControllerFactory& screens, UI::ViewController& screen,
                                          UIMainHubViewController& hub, const std::string& publicId) {
    return [&, publicId] { screen.PresentViewController(screens.Create(ProfileRequest{hub, publicId})); };
}

void AddHubScreens(UIViewControllerFactory& screens);

}  // namespace Marrowvale
