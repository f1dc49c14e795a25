#pragma once

#include "ui/tabs/TabBarViewController.h"

namespace Marrowvale {

class UIMainHubViewController;

// The hub's tabs, from left to right.
enum class HubTab { Events, LineUp, Home, Shop, Guild };
inline constexpr int HubTabCount = 5;

// Creates the page of the hub that belongs to this tab.
template <HubTab Tab>
struct HubPageRequest {
    using Screen = UI::TabBarItemViewController;
    UIMainHubViewController& hub;
};

// The interface of the hub's shop page, for screens that send the player to a section of the shop.
class IHubShopPage {
public:
    virtual ~IHubShopPage() = default;
    virtual void ScrollToCash() = 0;
    virtual void ScrollToCoins() = 0;
    virtual void ScrollToGems() = 0;
    virtual void ScrollToSpecialOffers() = 0;
    virtual void ScrollToConsumable() = 0;
    // Called when the shop's offers have changed.
    virtual void UpdateCells() = 0;
};
enum class ActivityName { BullseyeView = 1, TournamentView = 2 };
class IHubEventsPage {
public:
    virtual ~IHubEventsPage() = default;
    virtual void GotoActivity(ActivityName activity, bool hasSignedTournament) = 0;
};

}  // namespace Marrowvale
