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

// Describes a running promotion for its page in the popup about promotions.
struct PromotionInfo {
    PromotionActivity activity;
    DateTime StartTime;
    // Opens the screen where the player can use the promotion. Empty if there is no such screen at the moment.
    std::function<void()> goThere;
};

}  // namespace Marrowvale
