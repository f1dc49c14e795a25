#include "screens/hub/home/UIPromotionActivityIconViewController.h"

#include "metagame/caches/CacheCollection.h"
#include "model/text/MetagameUtil.h"
#include "stage/ui/Ui.h"

namespace Marrowvale {

UIPromotionActivityIconViewController::UIPromotionActivityIconViewController(UIPromotionActivityIconView& view,
                                                                             const ScreenServices& services,
                                                                             Promotion given)
    : ViewControllerImplementation(view), services(services), promotion(std::move(given)) {
    view.icon->SetSprite(Platform::Ui::Of(GetEngine()).sprites.Load(promotion.picture));
    view.bagName->SetText(promotion.title);
    view.numItem->SetActive(false);
    Subscribe(view.button->onClick, [this] { Clicked("PromotionActivityButton"); });
    Subscribe(view.Updated, [this] { Update(); });
    if (promotion.activity == PromotionActivity::CumulativeRecharge) {
        rewards = services.caches.PlayerRechargePromotionCache.AddCacheObserverCallback(
            [this](const auto&) { RefreshTip(); });
    }
    Update();
}

void UIPromotionActivityIconViewController::Update() {
    const int64_t left = ToEpoch(promotion.endTime) - services.caches.Clock.Now();
    if (left < 0 || left == shownSeconds) return;
    shownSeconds = left;
    TView().countDown->SetText(
        Metagame::MetagameUtil::PrettyStringFromSeconds(std::chrono::seconds(left), services.texts));
}

void UIPromotionActivityIconViewController::RefreshTip() {
    auto& recharge = services.caches.PlayerRechargePromotionCache;
    const int32_t count = recharge.GetCountOfRewardAvailable();
    TView().numItem->SetActive(count != 0 && !recharge.HasSeenScrollerRechargePromotion());
    TView().numLabel->SetText(std::to_string(count));
}

}  // namespace Marrowvale
