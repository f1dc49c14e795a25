#pragma once

#include "scene/art/UISpriteContainer.h"
#include "screens/UIViewControllerFactory.h"
#include "screens/hub/HubPopups.h"
#include "screens/shop/offers/UIOfferView.h"
#include "ui/popup/PopupViewController.h"

namespace Metagame {
class PlayerRechargePromotionConfig;
class ShopClient;
}  // namespace Metagame

namespace Marrowvale {

// The popup which says that players get twice as many gems with their first purchase.
class UIFirstPurchaseGemPopupViewController final : public UI::PopupViewController<UIOfferView> {
public:
    UIFirstPurchaseGemPopupViewController(UIOfferView& view, UIViewControllerFactory& screens,
                                          const FirstPurchaseGemRequest& request);
};

// The popup which says that players receive gifts for spending money in the shop. Its button leads to the list of these
// gifts.
class UICumulativeRechargePopupViewController final : public UI::PopupViewController<UIOfferView> {
public:
    UICumulativeRechargePopupViewController(UIOfferView& view, UIViewControllerFactory& screens,
                                            const CumulativeRechargeRequest& request);

    // Returns the id of the first skin among the promotion's rewards, or an empty string if there is none.
    static std::string SkinOf(const Metagame::PlayerRechargePromotionConfig& track);

private:
    std::optional<UISpriteContainer> outfit;
};

// The popup with a gift for a player who was away for some time. If the gift is still locked, the popup shows when the
// player can claim it.
class UIReturnRewardViewController final : public UI::PopupViewController<UIOfferView> {
public:
    UIReturnRewardViewController(UIOfferView& view, UIViewControllerFactory& screens,
                                 const ComebackOfferRequest& request);

private:
    void ShowTime();
    void Claim();
    void PlayCardAnimation(const std::string& itemId);

    UIViewControllerFactory& screens;
    const DateTime unlockTime;
};

class UIInviteNewPlayerView final : public UI::CanvasView {
public:
    Platform::Ref<UIFxActionPlayer> transitionEnter;
    Platform::Ref<Platform::Button> close, share, claimButton;
    Platform::Ref<Platform::SceneObject> notAvailableButton;

    FIELDS_AFTER(CanvasView, transitionEnter, close, share, claimButton, notAvailableButton)
};

// The popup in which the player can invite a friend by email, and claim a reward for the invitation.
class UIInviteNewPlayerViewController final : public UI::PopupViewController<UIInviteNewPlayerView> {
public:
    UIInviteNewPlayerViewController(UIInviteNewPlayerView& view, UIViewControllerFactory& screens);

private:
    void Setup();
    void Share();
    void Claim();

    UIViewControllerFactory& screens;
    const Platform::Subscription sent;
};

}  // namespace Marrowvale
