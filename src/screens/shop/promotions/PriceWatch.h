#pragma once

#include <array>
#include <functional>
#include <utility>

#include "core/time/DateTime.h"
#include "platform/loop/Event.h"
#include "platform/tween/Tween.h"

namespace Marrowvale {

struct ScreenServices;

// Has prices shown anew when a promotion begins or ends, or the shop of another day is there, for every screen on which
// something is paid:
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
    // Which promotions run now, whether the first gems are still doubled, and until when the shop is as it is.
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
