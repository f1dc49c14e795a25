#pragma once

#include <array>
#include <functional>

#include "platform/loop/Event.h"
#include "platform/tween/Tween.h"

namespace Marrowvale {

struct ScreenServices;

// Has prices shown anew when a promotion begins or ends, for every screen on which something is paid:
//
//     PriceWatch prices(services, [this] { ShowPacks(); });
//     if (!prices.AreSteady()) return;  // in answer to a tap that pays
class PriceWatch {
public:
    // The services must outlive it.
    PriceWatch(const ScreenServices& services, std::function<void()> show);
    PriceWatch(const PriceWatch&) = delete;

    // A finger that was on its way to one price does not pay another: it takes a moment to read the new one.
    bool AreSteady();

private:
    // Which promotions run now, and whether the first gems are still doubled.
    using Promotions = std::array<bool, 5>;
    static Promotions Running(const ScreenServices& services);
    void Look();

    const ScreenServices& services;
    const std::function<void()> show;
    Promotions shown;
    Platform::Tween reading;
    Platform::Subscription frames;
};

}  // namespace Marrowvale
