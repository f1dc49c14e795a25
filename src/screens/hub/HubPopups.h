#pragma once

#include "metagame/caches/events/PlayerTournamentInfo.h"
#include "screens/hub/HubPromotions.h"
#include "screens/hub/HubScreens.h"

namespace Marrowvale::UI {
class ViewController;
}

// Requests that open the hub's popups. Several packages of screens implement these popups.
namespace Marrowvale {

struct RatingPopupRequest {
    using Screen = UI::ViewController;
    UIMainHubViewController& hub;
};

struct DoubleLossOfferRequest {
    using Screen = UI::ViewController;
    UIMainHubViewController& hub;
    std::string tourId;
    std::function<void(int32_t coins)> onBought;
};

struct TournamentTransitionRequest {
    using Screen = UI::ViewController;
    UIMainHubViewController& hub;
    std::shared_ptr<Metagame::PlayerTournamentInfo> tournament;
};

struct ComebackOfferRequest {
    using Screen = UI::ViewController;
    bool hasReward;
    DateTime unlockTime;
};

struct InviteNewPlayerRequest {
    using Screen = UI::ViewController;
};

struct LoginPassRequest {
    using Screen = UI::ViewController;
    UIMainHubViewController& hub;
};

struct FirstPurchaseGemRequest {
    using Screen = UI::ViewController;
    std::function<void()> onContinue;
};

struct CumulativeRechargeRequest {
    using Screen = UI::ViewController;
    std::string assetId;
    std::function<void()> onContinue;
};

// Opens the popup with the reward track of a promotion, in which players earn rewards by spending money in the shop.
struct CumulativeRechargeScrollRequest {
    using Screen = UI::ViewController;
    UIMainHubViewController& hub;
    std::string assetId;
    bool leadsToSkin = false;
};

// The next two requests open popups that are attached to the hub. Unlike the screens that the hub presents, these
// popups don't wait until other screens have closed.
struct TournamentNoticeRequest {
    using Screen = UI::ViewController;
    std::shared_ptr<const Metagame::TournamentInfo> tournament;
    std::function<void()> goThere;
};
struct BullseyeNoticeRequest {
    using Screen = UI::ViewController;
    std::function<void()> goThere;
};

// Opens a popup that has a page for each running promotion. The pages are ordered by the start times of the promotions.
struct PromotionPagerRequest {
    using Screen = UI::ViewController;
    UIMainHubViewController& hub;
    PromotionActivity first;  // the page to show first
    bool createdByClick;
    std::vector<PromotionInfo> pages;
};

}  // namespace Marrowvale
