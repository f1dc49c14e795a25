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

// The first gems that somebody buys count twice.
class UIFirstPurchaseGemPopupViewController final : public UI::PopupViewController<UIOfferView> {
public:
    UIFirstPurchaseGemPopupViewController(UIOfferView& view, UIViewControllerFactory& screens,
                                          const FirstPurchaseGemRequest& request);
};

// There are gifts for what is spent in the shop; the way to their track.
class UICumulativeRechargePopupViewController final : public UI::PopupViewController<UIOfferView> {
public:
    UICumulativeRechargePopupViewController(UIOfferView& view, UIViewControllerFactory& screens,
                                            const CumulativeRechargeRequest& request);

    // The outfit that the track leads to; empty without one.
    static std::string SkinOf(const Metagame::PlayerRechargePromotionConfig& track);

private:
    std::optional<UISpriteContainer> outfit;
};

// A gift for somebody who has been away. It may have to be waited for.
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

// The player may invite somebody, by mail, and gets something for it.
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
