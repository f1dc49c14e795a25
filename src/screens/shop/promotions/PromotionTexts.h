#pragma once

#include <string>

#include "screens/ScreenServices.h"
#include "screens/hub/HubPromotions.h"

namespace Marrowvale {

// The texts on a promotion's page.
struct PromotionTexts {
    std::string info, time, discount;
};
// Returns the texts for a promotion. They are empty if the promotion isn't running.
PromotionTexts DescribePromotion(const ScreenServices& services, PromotionActivity activity);
bool IsRunning(const ScreenServices& services, PromotionActivity activity);

}  // namespace Marrowvale
