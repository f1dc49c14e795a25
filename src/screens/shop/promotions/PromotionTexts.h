#pragma once

#include <string>

#include "screens/ScreenServices.h"
#include "screens/hub/HubPromotions.h"

namespace Marrowvale {

// What the page about a promotion says.
struct PromotionTexts {
    std::string info, time, discount;
};
// All empty for one that does not run.
PromotionTexts DescribePromotion(const ScreenServices& services, PromotionActivity activity);
bool IsRunning(const ScreenServices& services, PromotionActivity activity);

}  // namespace Marrowvale
