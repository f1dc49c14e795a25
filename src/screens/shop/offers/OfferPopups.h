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

// Tells players that their first purchase of gems gives them twice as many.
class UIFirstPurchaseGemPopupViewController final : public UI::PopupViewController<UIOfferView> {
public:
    UIFirstPurchaseGemPopupViewController(UIOfferView& view, UIViewControllerFactory& screens,
                                          const FirstPurchaseGemRequest& request);
};

// Tells players that they receive gifts for spending money in the shop, and has a button that leads to these gifts.
class UICumulativeRechargePopupViewController final : public UI::PopupViewController<UIOfferView> {
public:
    UICumulativeRechargePopupViewController(UIOfferView& view, UIViewControllerFactory& screens,
                                            const CumulativeRechargeRequest& request);

    // Returns the first skin among the track's rewards, or an empty string if there is none.
    static std::string SkinOf(const Metagame::PlayerRechargePromotionConfig& track);

private:
    std::optional<UISpriteContainer> outfit;
};

// Gives a gift to a player who has been away for some time. The player may have to wait before claiming it.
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

// Lets the player invite a friend by email, and claim a reward for that.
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
