#pragma once

#include <set>

#include "screens/UIViewControllerFactory.h"
#include "screens/cards/UIStringInfoView.h"
#include "screens/hub/HubPopups.h"
#include "screens/services/RewardLook.h"
#include "screens/shop/recharge/RechargeTrack.h"
#include "screens/shop/strings/UIShopBuyConsumableAnimationManager.h"
#include "stage/ui/drawing/Picture.h"
#include "stage/ui/text/Text.h"
#include "stage/ui/widgets/Button.h"
#include "stage/ui/widgets/ScrollArea.h"
#include "stage/ui/widgets/Slider.h"
#include "ui/popup/PopupViewController.h"
#include "ui/views/CanvasView.h"

namespace Metagame {
class ShopClient;
}

namespace Marrowvale {

// One of the items in a step's reward. If the item is a skin, the view also shows the attributes that the skin
// improves.
class UICumulativeRechargeRewardItem final : public Platform::Behaviour {
public:
    Platform::Ref<Platform::Picture> iconOfReward;
    Platform::Ref<Platform::Text> numberOfReward, nameOfReward;
    Platform::Ref<Platform::SceneObject> attributesContent;
    const Platform::ViewTemplate* attributeItem = nullptr;

    Platform::Event<>& Clicked() const { return Object().Get<Platform::Button>()->onClick; }
    void Setup(const ScreenServices& services, const RewardLook& thing);

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        visit("iconOfReward", self.iconOfReward);
        visit("numberOfReward", self.numberOfReward);
        // The next elements are missing in the small templates, which are for rewards with several items.
        visit("nameOfReward", self.nameOfReward, Platform::MayBeMissing);
        visit("attributesContent", self.attributesContent, Platform::MayBeMissing);
        visit("attributeItem", self.attributeItem, Platform::MayBeMissing);
    }
};

// The list row of a step, with the step's reward.
class UICumulativeRechargeRewardCell final : public Platform::Behaviour {
public:
    Platform::Ref<Platform::SceneObject> point, card, haveReceived;
    Platform::Ref<Platform::Text> rewardTitle;
    Platform::Ref<Platform::Picture> upBar, downBar;
    Platform::Ref<Platform::SceneObject> downGround;
    Platform::Ref<Platform::Button> claimButton;
    Platform::Ref<Platform::SceneObject> rewardContent;
    const Platform::ViewTemplate *rewardItem = nullptr, *pairItem = nullptr,
                                 *smallItem = nullptr;  // for rewards with one item, two items, or more

    void Setup(const RechargeTrack::Step& step);

    FIELDS(point, card, haveReceived, rewardTitle, upBar, downBar, downGround, claimButton, rewardContent, rewardItem,
           pairItem, smallItem)
};

class UICumulativeRechargeScrollView final : public UI::CanvasView {
public:
    Platform::Ref<UIFxActionPlayer> transitionEnter;
    Platform::Ref<Platform::Button> close, shop;
    Platform::Ref<Platform::Picture> hero;
    Platform::Ref<Platform::Text> timeLabel, progressBarNum, numToNextStep;
    Platform::Ref<Platform::Slider> progressBar;
    Platform::Ref<Platform::ScrollArea> cellScroller;
    Platform::Ref<Platform::SceneObject> cells;
    const Platform::ViewTemplate* rewardCell = nullptr;
    Platform::Ref<UIStringInfoView> stringInfo;
    Platform::Ref<UIShopBuyConsumableAnimationManager> flight;

    Platform::Event<> Updated;  // called every frame
    void OnFrame() override { Updated(); }

    FIELDS_AFTER(CanvasView, transitionEnter, close, shop, hero, timeLabel, progressBarNum, numToNextStep, progressBar,
                 cellScroller, cells, rewardCell, stringInfo, flight)
};

// The popup that lists the gifts which players receive for spending money in the shop during a promotion.
class UICumulativeRechargeScrollViewController final : public UI::PopupViewController<UICumulativeRechargeScrollView> {
public:
    UICumulativeRechargeScrollViewController(UICumulativeRechargeScrollView& view, UIViewControllerFactory& screens,
                                             const CumulativeRechargeScrollRequest& request);

    void Present() override;
    void Dismiss() override;

private:
    void ShowTrack();
    void AddSteps();
    void ShowSteps();
    void ShowTime();
    void ShowHero();
    void Claim(size_t step);
    void Touch(size_t step, const std::string& itemId, const UICumulativeRechargeRewardItem& item);

    UIViewControllerFactory& screens;
    UIMainHubViewController& hub;
    const bool leadsToSkin;
    const std::unique_ptr<Metagame::ShopClient> shop;
    DateTime end;
    RechargeTrack track;
    std::vector<Platform::Ref<UICumulativeRechargeRewardCell>> cells;
    std::set<float> claims;  // targets of the gifts that are being claimed
};

}  // namespace Marrowvale
