#pragma once

#include "screens/ScreenServices.h"
#include "screens/cards/UIMatchmakingConsumableCardView.h"

namespace Marrowvale {

// Which strings a player is shown, and what their cards say.
class StringOffers {
public:
    using ViewData = UIMatchmakingConsumableCardView::ViewData;

    explicit StringOffers(const ScreenServices& services) : services(services) {}

    // The dearest that he has, or one that he can pay for, else the rookie string. Nothing when no string is for sale.
    std::string GetRecommendedStringId(const std::string& ignored = {}) const;
    // All that he has or can buy more of, in the order in which they are offered.
    std::vector<std::string> Listed() const;
    ViewData GetConsumableViewData(const std::string& itemId) const;
    // Of a pack with this string, with what promotions take off.
    int32_t PriceOf(const std::string& itemId) const;

private:
    const ScreenServices& services;
};

}  // namespace Marrowvale
