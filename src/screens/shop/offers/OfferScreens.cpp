#include "metagame/caches/CacheCollection.h"
#include "metagame/clients/ClientFactory.h"
#include "screens/UIViewControllerFactory.h"
#include "screens/hub/UIMainHubPresentRequestPool.h"
#include "screens/hub/UIMainHubPresenter.h"
#include "screens/shop/offers/OfferPopups.h"
#include "screens/shop/offers/UIDoubleLossOfferViewController.h"
#include "screens/shop/promotions/UIPromotionScrollerHubViewController.h"
#include "screens/shop/recharge/UICumulativeRechargeScrollViewController.h"

namespace Marrowvale {

namespace {

// Creates the popup about gifts for spending money. If the gifts include a skin, the popup shows the skin, which needs
// a different template.
UI::ViewController& CreateRechargePopup(UIViewControllerFactory& screens, const CumulativeRechargeRequest& request) {
    using Popup = UICumulativeRechargePopupViewController;
    const bool hasSkin = !Popup::SkinOf(screens.services.configs.PlayerRechargePromotionConfig).empty();
    return UI::Framework::Of(screens.services.engine)
        .Create<Popup>(hasSkin ? "CumulativeRechargePopupView" : "CumulativeRechargeNoSkinPopupView", screens, request);
}

using Presenter = UIMainHubPresenter;
using Trigger = UIMainHubTrigger;

void AddOfferSteps(UIViewControllerFactory& screens) {
    auto& requests = screens.services.hubRequests;
    auto& caches = screens.services.caches;
    for (const Trigger trigger : {Trigger::DoubleLossOffers, Trigger::DoubleLossOfferAgain}) {
        requests.AddStep(
            trigger,
            [&requests, &offers = caches.OneTimeOfferCache, trigger] {
                return requests.IsRequested(trigger) && offers.HasValidOffer();
            },
            &Presenter::PresentDoubleLossOffer);
    }
    requests.AddStep(
        Trigger::ComebackPopup, [&caches] { return caches.ComebackOfferCache.ShouldPopup(); },
        &Presenter::PresentComebackOfferPopup, [&caches] { caches.ComebackOfferCache.MarkSeen(); });
    requests.AddStep(
        Trigger::InviteFriendPopup, [&caches] { return caches.InviteFriendOfferCache.ShouldPopup(); },
        &Presenter::PresentInviteNewPlayerPopup, [&caches] { caches.InviteFriendOfferCache.MarkSeen(); });
    requests.AddStep(
        Trigger::CumulativeRecharge,
        [&recharge = caches.PlayerRechargePromotionCache] {
            return recharge.IsPlayerRechargePromotionAvailable() && !recharge.HasSeenPlayerRechargePromotion();
        },
        &Presenter::PresentCumulativeRechargePopup,
        [&caches] { caches.PlayerRechargePromotionCache.MarkSeenPlayerRechargePromotion(); });
}

void AddPromotionSteps(UIViewControllerFactory& screens) {
    auto& promotions = screens.services.caches.PromotionsCache;
    const auto add = [&](Trigger trigger, PromotionActivity activity, auto isDue, auto markSeen) {
        screens.services.hubRequests.AddStep(
            trigger, isDue, [activity](const Presenter& hub) { hub.PresentPromotionScrollerPopup(activity, false); },
            markSeen);
    };
    add(
        Trigger::CurrencyPromotion, PromotionActivity::CurrencyPromotion,
        [&promotions, &player = screens.services.caches.PlayerCache] {
            return promotions.IsCurrencyPromotionAvailable() && !promotions.HasSeendCurrencyPromotion() &&
                   player.IsShopUnlocked();
        },
        [&promotions] { promotions.MarkSeenCurrencyPromotion(); });
    add(
        Trigger::ShopDiscountPromotion, PromotionActivity::ShopDiscount,
        [&promotions] {
            return promotions.IsShopDiscountPromotionActive() && !promotions.HasSeenShopDiscountPromotion();
        },
        [&promotions] { promotions.MarkSeenShopDiscountPromotion(); });
    add(
        Trigger::UpgradePromotion, PromotionActivity::UpgradePromotion,
        [&promotions] {
            return promotions.IsLineupDiscountPromotionActive() && !promotions.HasSeendUpgradePromotion();
        },
        [&promotions] { promotions.MarkSeenUpgradePromotion(); });
    add(
        Trigger::ShopGetMorePromotion, PromotionActivity::ShopGetMorePromotion,
        [&promotions] {
            return promotions.IsShopGetMorePromotionActive() && !promotions.HasSeenShopGetMorePromotion();
        },
        [&promotions] { promotions.MarkSeenShopGetMorePromotion(); });
}

}  // namespace

// Registers the screens about offers. Their requests are declared in HubPopups.h.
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
    AddOfferSteps(screens);
    AddPromotionSteps(screens);
}

}  // namespace Marrowvale
