#pragma once

#include <functional>
#include <string>

#include "screens/UIViewControllerFactory.h"
#include "screens/hub/HubTabs.h"
#include "ui/views/ViewController.h"

// Requests for the hub, and for screens of other packages that open over the hub.
namespace Marrowvale {

class UIMainHubViewController;

struct MainHubRequest {
    using Screen = UIMainHubViewController;
    HubTab firstTab = HubTab::Home;  // if this tab has no page, the hub opens Home
};

// Opens the profile of any player, which may be the local player.
struct ProfileRequest {
    using Screen = UI::ViewController;
    UIMainHubViewController& hub;
    std::string publicId;
    int initialTab = 0;
};

// Opens the inbox, which contains news and mails.
struct InboxRequest {
    using Screen = UI::ViewController;
    UIMainHubViewController& hub;
};

struct FriendsRankingRequest {
    using Screen = UI::ViewController;
    UIMainHubViewController& hub;
};

// Opens the popup for players who owe coins or gems. It says that they can't play until they have paid their debt, and
// offers to open the shop.
struct NegativeGemsPopupRequest {
    using Screen = UI::ViewController;
    UIMainHubViewController& hub;
};

// Returns a callback that opens a player's profile over the given screen.
inline std::function<void()> WayToProfile(UIViewControllerFactory& screens, UI::ViewController& screen,
                                          UIMainHubViewController& hub, const std::string& publicId) {
    return [&, publicId] { screen.PresentViewController(screens.Create(ProfileRequest{hub, publicId})); };
}

void AddHubScreens(UIViewControllerFactory& screens);

}  // namespace Marrowvale
