/*
 * Shows running promotions as pages side by side in a popup. The controller creates the pages and
 * their marks, and the view turns drags into a position measured in pages, leaving the choice of
 * page to PromotionPages. When a drag ends, `Turned` updates the marks, while OnFrame() slides the
 * content to the chosen page.
 */
#include "screens/shop/promotions/UIPromotionScrollerHubViewController.h"

#include "metagame/analytics/IAppAnalytics.h"
#include "screens/shop/promotions/PromotionTexts.h"
#include "stage/ui/Ui.h"

namespace Marrowvale {

namespace {

struct Page {
    const char *view, *activityName;  // activityName is for the analytics
};

Page PageOf(PromotionActivity activity) {
    using enum PromotionActivity;
    if (activity == CurrencyPromotion) return {"CurrencyPromotionItemView", "CurrencyPromotion"};
    if (activity == ShopDiscount) return {"ShopDiscountPromotionItemView", "ShopDiscountPromotion"};
    if (activity == UpgradePromotion) return {"UpgradePromotionView", "UpgradePromotion"};
    // Also the fallback for activities that aren't tested above.
    return {"ShopGetMorePromotionItemView", "ShopGetMorePromotion"};
}

}  // namespace

void UIPromotionPagesView::Add(Platform::SceneObject& page) {
    // Each page is as wide as the content and starts where the previous one ends: the third gets
    // `at` = 2 and spans the anchors 2 to 3.
    const auto at = static_cast<float>(pages.count++);
    auto& rect = *page.Get<Platform::RectTransform>();
    rect.SetAnchors({at, 0.0f}, {at + 1.0f, 1.0f});
    rect.SetOffsets({}, {});
}

void UIPromotionPagesView::ShowPage(int page) {
    pages.shown = page;
    MoveTo(static_cast<float>(page));
}

void UIPromotionPagesView::MoveTo(float newPlace) {
    place = newPlace;
    // Moves the content against the position: at 0.5 the anchors run from -0.5 to 0.5, so the
    // halves of two pages are visible.
    GetRect().SetAnchors({-place, 0.0f}, {1.0f - place, 1.0f});
    GetRect().SetOffsets({}, {});
}

bool UIPromotionPagesView::OnBeginDrag(Platform::PointerEvent&) { return isHeld = canSlide; }

void UIPromotionPagesView::OnDrag(Platform::PointerEvent& event) {
    const auto corners = GetRect().WorldCorners();
    const auto& camera = *GetRect().GetCanvas()->camera;
    // The drag is in screen units, so the width must be too. With a width of 400, a drag of -100
    // adds 0.25 to the position.
    const float width = camera.WorldToScreenPoint(corners[2]).x - camera.WorldToScreenPoint(corners[0]).x;
    if (width > 0.0f) MoveTo(pages.Limit(place - event.delta.x / width));
}

void UIPromotionPagesView::OnEndDrag(Platform::PointerEvent&) {
    isHeld = false;
    // Only selects the page; OnFrame() does the moving. With two pages, letting go at 0.25 selects
    // the second, and the next frame moves to 0.625.
    pages.Release(place);
    Turned(pages.shown);
}

void UIPromotionPagesView::OnFrame() {
    // The exact comparison works because Follow() returns the target itself once it is close
    // enough.
    if (!isHeld && place != static_cast<float>(pages.shown)) MoveTo(pages.Follow(place));
}

UIPromotionScrollerHubViewController::UIPromotionScrollerHubViewController(UIPromotionScrollerHubView& view,
                                                                           UIViewControllerFactory& screens,
                                                                           const PromotionPagerRequest& request)
    : PopupViewController(view), screens(screens) {
    for (const PromotionInfo& promotion : request.pages) AddPage(promotion);
    const auto first = std::ranges::find(activities, request.first);
    // Falls back to the first page if the requested promotion isn't among the pages.
    const int shown = first == activities.end() ? 0 : static_cast<int>(first - activities.begin());
    const bool canSlide = request.createdByClick && activities.size() > 1;
    view.promotionHubContent->canSlide = canSlide;
    view.scrollerMarkPointContent->SetActive(canSlide);
    const auto mark = [this](int page) {
        for (size_t i = 0; i < marks.size(); ++i) marks[i]->SetPointActiveState(static_cast<int>(i) == page);
    };
    Subscribe(view.promotionHubContent->Turned, mark);
    mark(shown);
    view.promotionHubContent->ShowPage(shown);
    Subscribe(view.Updated, [this] { CloseWhenOver(); });
}

void UIPromotionScrollerHubViewController::AddPage(const PromotionInfo& promotion) {
    const auto [viewName, activityName] = PageOf(promotion.activity);
    auto& page = Platform::Ui::Of(GetEngine())
                     .views.Get(viewName)
                     .Create<UIPromotionItemView>(TView().promotionHubContent->Object());
    const PromotionTexts texts = DescribePromotion(screens.services, promotion.activity);
    page.info->SetText(texts.info);
    page.time->SetText(texts.time);
    if (page.discount) page.discount->SetText(texts.discount);
    Subscribe(page.close->onClick, [this] { Back(); });
    Subscribe(page.go->onClick, [this, activityName, go = promotion.goThere] {
        if (!IsReady()) return;
        screens.services.analytics.ClickedPromotionActivityPopupView("PromotionActivityPopupView", activityName);
        Leave(go);
    });
    TView().promotionHubContent->Add(page.Object());
    // `activities`, `marks` and the content's pages grow together, so one index fits all three.
    activities.push_back(promotion.activity);
    marks.push_back(&TView().scrollerMarkPoint->Create<UIScrollerMarkPoint>(*TView().scrollerMarkPointContent));
}

// Closes the popup as soon as one of its promotions ends. When the player opens the popup again, it shows only the
// remaining promotions.
void UIPromotionScrollerHubViewController::CloseWhenOver() {
    const bool allRun = std::ranges::all_of(
        activities, [this](PromotionActivity activity) { return IsRunning(screens.services, activity); });
    // all_of() is true for an empty list, so a popup without pages needs its own test to close.
    if (!allRun || activities.empty()) LeaveNow();
}

}  // namespace Marrowvale
