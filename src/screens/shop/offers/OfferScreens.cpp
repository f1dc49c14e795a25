#include "metagame/caches/CacheCollection.h"
#include "metagame/clients/ClientFactory.h"
#include "screens/UIViewControllerFactory.h"
#include "screens/shop/offers/OfferPopups.h"
#include "screens/shop/offers/UIDoubleLossOfferViewController.h"
#include "screens/shop/promotions/UIPromotionScrollerHubViewController.h"
#include "screens/shop/recharge/UICumulativeRechargeScrollViewController.h"

namespace Marrowvale {

namespace {

// An outfit at the track's end is what the popup shows.
UI::ViewController& CreateRechargePopup(UIViewControllerFactory& screens, const CumulativeRechargeRequest& request) {
    using Popup = UICumulativeRechargePopupViewController;
    const bool hasSkin = !Popup::SkinOf(screens.services.configs.PlayerRechargePromotionConfig).empty();
    return UI::Framework::Of(screens.services.engine)
        .Create<Popup>(hasSkin ? "CumulativeRechargePopupView" : "CumulativeRechargeNoSkinPopupView", screens, request);
}

}  // namespace

// Others ask for them as HubPopups.h tells.
void AddOfferScreens(UIViewControllerFactory& screens) {
    screens.AddBehaviours<UICumulativeRechargeRewardCell, UICumulativeRechargeRewardItem, UIPromotionItemView,
                          UIPromotionPagesView>();
    screens.Add<DoubleLossOfferRequest, UIDoubleLossOfferViewController>("DoubleLossOfferView");
    screens.Add<FirstPurchaseGemRequest, UIFirstPurchaseGemPopupViewController>("FirstPurchaseGemPopupView");
    screens.Add<ComebackOfferRequest, UIReturnRewardViewController>("ReturnRewardView");
    screens.Add<InviteNewPlayerRequest, UIInviteNewPlayerViewController>("InviteNewPlayerView");
    screens.Add<CumulativeRechargeRequest>(CreateRechargePopup);
    screens.Add<CumulativeRechargeScrollRequest, UICumulativeRechargeScrollViewController>(
        "CumulativeRechargeScrollView");
    screens.Add<PromotionPagerRequest, UIPromotionScrollerHubViewController>("PromotionScrollerHubView");
}

}  // namespace Marrowvale
