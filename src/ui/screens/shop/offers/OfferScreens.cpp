/*
 * Registers the offer screens and the cells they are built from. Each request type is tied to one
 * controller and one view name, so whoever wants an offer shown needs to know its request but not
 * its controller. Requests and controllers do not always share a name: ComebackOfferRequest opens
 * UIReturnRewardViewController.
 */
#include "ui/screens/UIViewControllerFactory.h"
#include "ui/screens/shop/offers/OfferPopups.h"
#include "ui/screens/shop/offers/UIDoubleLossOfferViewController.h"
#include "ui/screens/shop/promotions/UIPromotionScrollerHubViewController.h"
#include "ui/screens/shop/recharge/UICumulativeRechargeScrollViewController.h"

namespace Marrowvale {

// Others ask for them as HubPopups.h tells.
void AddOfferScreens(UIViewControllerFactory& screens) {
    // These are parts of the recharge and promotion views and have no request of their own.
    screens.AddBehaviours<UICumulativeRechargeRewardCell, UICumulativeRechargeRewardItem, UIPromotionItemView,
                          UIPromotionPagesView>();
    // The view's name follows the controller, not the request, as with ReturnRewardView below.
    screens.Add<DoubleLossOfferRequest, UIDoubleLossOfferViewController>("DoubleLossOfferView");
    screens.Add<FirstPurchaseGemRequest, UIFirstPurchaseGemPopupViewController>("FirstPurchaseGemPopupView");
    screens.Add<ComebackOfferRequest, UIReturnRewardViewController>("ReturnRewardView");
    screens.Add<InviteNewPlayerRequest, UIInviteNewPlayerViewController>("InviteNewPlayerView");
    screens.Add<CumulativeRechargeRequest, UICumulativeRechargePopupViewController>("CumulativeRechargePopupView");
    screens.Add<CumulativeRechargeScrollRequest, UICumulativeRechargeScrollViewController>(
        "CumulativeRechargeScrollView");
    screens.Add<PromotionPagerRequest, UIPromotionScrollerHubViewController>("PromotionScrollerHubView");
}

}  // namespace Marrowvale
