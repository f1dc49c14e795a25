#pragma once

#include "metagame/caches/events/PlayerTournamentInfo.h"
#include "screens/hub/HubPromotions.h"
#include "screens/hub/HubScreens.h"

namespace Marrowvale::UI {
class ViewController;
}

// What comes up in the hub, as the hub asks the packages for it. It presents each of them itself, unless it is said
// otherwise.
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

// The track of its rewards.
struct CumulativeRechargeScrollRequest {
    using Screen = UI::ViewController;
    UIMainHubViewController& hub;
    std::string assetId;
    bool leadsToSkin = false;
};

// The hub attaches these two: they come at once, over whatever it presents.
struct TournamentNoticeRequest {
    using Screen = UI::ViewController;
    std::shared_ptr<const Metagame::TournamentInfo> tournament;
    std::function<void()> goThere;
};
struct BullseyeNoticeRequest {
    using Screen = UI::ViewController;
    std::function<void()> goThere;
};

// The promotions that run, each on a page, in the order of their beginnings.
struct PromotionPagerRequest {
    using Screen = UI::ViewController;
    UIMainHubViewController& hub;
    PromotionActivity first;  // on show
    bool createdByClick;
    std::vector<PromotionInfo> pages;
};

}  // namespace Marrowvale
