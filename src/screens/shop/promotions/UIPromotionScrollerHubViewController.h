#pragma once

#include "screens/UIViewControllerFactory.h"
#include "screens/hub/HubPopups.h"
#include "screens/hub/home/UIScrollerMarkPoint.h"
#include "screens/shop/promotions/PromotionPages.h"
#include "stage/ui/events/UiEvents.h"
#include "stage/ui/text/Text.h"
#include "stage/ui/widgets/Button.h"
#include "ui/popup/PopupViewController.h"
#include "ui/views/CanvasView.h"

namespace Marrowvale {

// The view of a page about one promotion.
class UIPromotionItemView final : public Platform::Behaviour {
public:
    Platform::Ref<Platform::Button> close, go;
    Platform::Ref<Platform::Text> info, time, discount;

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        visit("close", self.close);
        visit("go", self.go);
        visit("info", self.info);
        visit("time", self.time);
        visit("discount", self.discount, Platform::MayBeMissing);
    }
};

// Arranges pages side by side, and lets the player swipe from one to another.
class UIPromotionPagesView final : public Platform::UiBehaviour, public Platform::IDragHandler {
public:
    bool canSlide = false;
    Platform::Event<int> Turned;  // raised after each swipe, with the index of the current page

    void Add(Platform::SceneObject& page);
    void ShowPage(int page);

    bool OnBeginDrag(Platform::PointerEvent& event) override;
    void OnDrag(Platform::PointerEvent& event) override;
    void OnEndDrag(Platform::PointerEvent&) override;
    void OnFrame() override;

private:
    void MoveTo(float newPlace);

    PromotionPages pages;
    float place = 0.0f;
    bool isHeld = false;
};

class UIPromotionScrollerHubView final : public UI::CanvasView {
public:
    Platform::Ref<UIFxActionPlayer> transitionEnter;
    Platform::Ref<UIPromotionPagesView> promotionHubContent;
    Platform::Ref<Platform::SceneObject> scrollerMarkPointContent;
    const Platform::ViewTemplate* scrollerMarkPoint = nullptr;  // template for a UIScrollerMarkPoint

    Platform::Event<> Updated;  // called every frame
    void OnFrame() override { Updated(); }

    FIELDS_AFTER(CanvasView, transitionEnter, promotionHubContent, scrollerMarkPointContent, scrollerMarkPoint)
};

// The popup with a page for each current promotion. The player can swipe through the pages, unless the popup has opened
// automatically.
class UIPromotionScrollerHubViewController final : public UI::PopupViewController<UIPromotionScrollerHubView> {
public:
    UIPromotionScrollerHubViewController(UIPromotionScrollerHubView& view, UIViewControllerFactory& screens,
                                         const PromotionPagerRequest& request);

private:
    void AddPage(const PromotionInfo& promotion);
    void CloseWhenOver();

    UIViewControllerFactory& screens;
    std::vector<PromotionActivity> activities;
    std::vector<Platform::Ref<UIScrollerMarkPoint>> marks;
};

}  // namespace Marrowvale
