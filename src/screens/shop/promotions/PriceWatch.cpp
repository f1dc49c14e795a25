/*
 * Compares the current terms with the last ones shown, on every frame and again on each
 * HaveSettled() call, and runs the callback when they differ.
 */
#include "screens/shop/promotions/PriceWatch.h"

#include "metagame/caches/CacheCollection.h"
#include "platform/loop/Engine.h"
#include "screens/ScreenServices.h"

namespace Marrowvale {

PriceWatch::Terms PriceWatch::Now(const ScreenServices& services) {
    const auto& promotions = services.caches.PromotionsCache;
    return {{services.caches.PlayerCache.HasFirstPurchaseGem(), promotions.IsCurrencyPromotionAvailable(),
             promotions.IsShopDiscountPromotionActive(), promotions.IsShopGetMorePromotionActive(),
             promotions.IsLineupDiscountPromotionActive()},
            services.caches.PlayerShopCache.ExpirationDate()};
}

PriceWatch::PriceWatch(const ScreenServices& services, std::function<void()> show)
    : services(services),
      show(std::move(show)),
      shown(Now(services)),
      frames(services.engine.onFrame.Add([this] { Look(); })) {}

void PriceWatch::Look() {
    const Terms now = Now(services);
    if (now == shown) return;
    constexpr float SecondsToRead = 0.5f;
    // Stored before show(), so that a HaveSettled() call from the callback finds equal terms and
    // doesn't call show() again.
    shown = now;
    reading = services.engine.tweens.Wait(SecondsToRead);
    show();
}

bool PriceWatch::HaveSettled() {
    // Catches a change since the last frame, before the tap is accepted.
    Look();
    return !reading.IsPlaying();
}

}  // namespace Marrowvale
