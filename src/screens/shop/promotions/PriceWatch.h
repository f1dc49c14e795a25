#pragma once

#include <array>
#include <functional>
#include <utility>

#include "core/time/DateTime.h"
#include "platform/loop/Event.h"
#include "platform/tween/Tween.h"

namespace Marrowvale {

struct ScreenServices;

// Updates the prices on a screen when a promotion begins or ends, and when the next day's offers have arrived. Use this
// class on every screen where players pay for something:
//
//     PriceWatch prices(services, [this] { ShowPacks(); });
//     if (!prices.HaveSettled()) return;  // when the player taps the price
class PriceWatch {
public:
    // `services` must outlive this object.
    PriceWatch(const ScreenServices& services, std::function<void()> show);
    PriceWatch(const PriceWatch&) = delete;

    // Returns false for half a second after prices have changed. If the player taps a price during this time, ignore
    // the tap, because they might have meant the old price.
    bool HaveSettled();

private:
    // Everything on which prices depend: whether the player has bought gems before, which promotions are running, and
    // when the shop's offers change next.
    using Terms = std::pair<std::array<bool, 5>, DateTime>;
    static Terms Now(const ScreenServices& services);
    void Look();

    const ScreenServices& services;
    const std::function<void()> show;
    Terms shown;
    Platform::Tween reading;
    Platform::Subscription frames;
};

}  // namespace Marrowvale
