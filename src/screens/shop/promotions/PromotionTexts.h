#pragma once

#include <string>

#include "screens/ScreenServices.h"
#include "screens/hub/HubPromotions.h"

namespace Marrowvale {

// The texts on the page about a promotion.
struct PromotionTexts {
    std::string info, time, discount;
};
// Returns empty texts if the promotion isn't running.
PromotionTexts DescribePromotion(const ScreenServices& services, PromotionActivity activity);
bool IsRunning(const ScreenServices& services, PromotionActivity activity);

}  // namespace Marrowvale
