#pragma once

#include "metagame/caches/events/PlayerTournamentInfo.h"
#include "screens/hub/HubPromotions.h"
#include "screens/hub/HubScreens.h"

namespace Marrowvale::UI {
class ViewController;
}

// Requests for the popups that open in the hub. Several packages of screens create these popups, and the hub presents
// them unless a comment says otherwise.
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

// The track of rewards that players earn by spending in the shop.
struct CumulativeRechargeScrollRequest {
    using Screen = UI::ViewController;
    UIMainHubViewController& hub;
    std::string assetId;
    bool leadsToSkin = false;
};

// The hub attaches the popups of the next two requests instead of presenting them, so that they open at once over any
// other screen.
struct TournamentNoticeRequest {
    using Screen = UI::ViewController;
    std::shared_ptr<const Metagame::TournamentInfo> tournament;
    std::function<void()> goThere;
};
struct BullseyeNoticeRequest {
    using Screen = UI::ViewController;
    std::function<void()> goThere;
};

// A popup with a page for each running promotion, in the order of their start times.
struct PromotionPagerRequest {
    using Screen = UI::ViewController;
    UIMainHubViewController& hub;
    PromotionActivity first;  // the page to show first
    bool createdByClick;
    std::vector<PromotionInfo> pages;
};

}  // namespace Marrowvale
