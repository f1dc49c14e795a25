#pragma once

#include <set>

#include "metagame/clients/passes/PlayerPassCardClient.h"
#include "screens/UIViewControllerFactory.h"
#include "screens/cards/UIStringInfoView.h"
#include "screens/hub/HubPopups.h"
#include "screens/hub/ISelling.h"
#include "screens/passes/UILoginPassRewardCell.h"
#include "screens/shop/strings/UIShopBuyConsumableAnimationManager.h"
#include "stage/ui/widgets/ScrollArea.h"
#include "ui/popup/PopupViewController.h"
#include "ui/views/CanvasView.h"

namespace Marrowvale {

class UILoginPassPopupView final : public UI::CanvasView {
public:
    Platform::Ref<UIFxActionPlayer> transitionEnter;
    Platform::Ref<Platform::Button> close, help, buyLoginVip;
    Platform::Ref<Platform::SceneObject> helpTip, vipOffer, freeTitle;
    Platform::Ref<Platform::Text> loginLeftTime, loginPoint, priceLabel, helpText;
    Platform::Ref<Platform::Picture> hero;
    Platform::Ref<Platform::ScrollArea> loginScroller;
    Platform::Ref<Platform::RectTransform> days;
    const Platform::ViewTemplate* day = nullptr;
    Platform::Ref<UIStringInfoView> stringInfo;
    Platform::Ref<UIShopBuyConsumableAnimationManager> flight;

    Platform::Event<> Updated;  // raised every frame
    void OnFrame() override { Updated(); }

    FIELDS_AFTER(CanvasView, transitionEnter, close, help, buyLoginVip, helpTip, vipOffer, freeTitle, loginLeftTime,
                 loginPoint, priceLabel, helpText, hero, loginScroller, days, day, stringInfo, flight)
};

// Shows the login pass, which lasts a week. The pass gives players a reward for each day on which they log in. Players
// who have bought the pass also get extra rewards.
class UILoginPassPopupViewController final : public UI::PopupViewController<UILoginPassPopupView>, public ISelling {
public:
    UILoginPassPopupViewController(UILoginPassPopupView& view, UIViewControllerFactory& screens,
                                   const LoginPassRequest& request);

    void Present() override;
    void Dismiss() override;

private:
    void RefreshLoginPass();
    void ShowTime();
    void ShowHero();

    void Touch(size_t step, bool isExtra);
    void Claim(const PassStep& step, bool isExtra, const UILoginPassGift& gift);
    void Receive(const Metagame::PackRewardInfo& reward, bool hadSkin, Platform::Vector2 origin);
    void ConfirmBuyScore(const PassStep& step);
    void BuyScore(const PassStep& step);
    void BuyLoginVip();

    UIViewControllerFactory& screens;
    UIMainHubViewController& hub;
    const std::unique_ptr<Metagame::PlayerPassCardClient> client;
    struct Shown {
        DateTime start;
        int32_t score = 0;
        bool isBought = false;

        friend bool operator==(const Shown&, const Shown&) = default;
    };
    Shown shown;
    std::vector<PassStep> steps;
    std::vector<Platform::Ref<UILoginPassRewardCell>> cells;
    std::vector<Platform::Subscription> taps;
    // The requests to claim a reward that are in flight. Each consists of the reward's day, and whether it's the extra
    // reward of that day.
    std::set<std::pair<int32_t, bool>> claims;
    bool isBuyingScore = false;
};

}  // namespace Marrowvale
