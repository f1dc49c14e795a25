#pragma once

#include <functional>
#include <vector>

#include "core/time/DateTime.h"

namespace Marrowvale {

enum class PromotionActivity {
    CurrencyPromotion,
    ShopDiscount,
    UpgradePromotion,
    CumulativeRecharge,
    ShopGetMorePromotion
};

// A page about a promotion that runs.
struct PromotionInfo {
    PromotionActivity activity;
    DateTime StartTime;
    std::function<void()> goThere;  // where the player can use it; nothing when there is no such place now
};

}  // namespace Marrowvale
