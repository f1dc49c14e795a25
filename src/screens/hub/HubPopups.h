#pragma once

#include "metagame/caches/events/PlayerTournamentInfo.h"
#include "screens/hub/HubPromotions.h"
#include "screens/hub/HubScreens.h"

namespace Marrowvale::UI {
class ViewController;
}

// Requests for the popups that open in the hub. The popups are in several packages of screens.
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

// The popup with the reward track of a promotion, where players earn rewards by spending in the shop.
struct CumulativeRechargeScrollRequest {
    using Screen = UI::ViewController;
    UIMainHubViewController& hub;
    std::string assetId;
    bool leadsToSkin = false;
};

// The next two popups can open immediately, even over another screen, because they are attached to the hub instead of
// being presented by it.
struct TournamentNoticeRequest {
    using Screen = UI::ViewController;
    std::shared_ptr<const Metagame::TournamentInfo> tournament;
    std::function<void()> goThere;
};
struct BullseyeNoticeRequest {
    using Screen = UI::ViewController;
    std::function<void()> goThere;
};

// The popup with a page for each running promotion, ordered by their start times.
struct PromotionPagerRequest {
    using Screen = UI::ViewController;
    UIMainHubViewController& hub;
    PromotionActivity first;  // the page to show first
    bool createdByClick;
    std::vector<PromotionInfo> pages;
};

}  // namespace Marrowvale
