#pragma once

#include "screens/ScreenServices.h"
#include "screens/cards/UIMatchmakingConsumableCardView.h"

namespace Marrowvale {

// Decides which racket strings to offer to the player, and what their cards show.
class StringOffers {
public:
    using ViewData = UIMatchmakingConsumableCardView::ViewData;

    explicit StringOffers(const ScreenServices& services) : services(services) {}

    // Returns the string to recommend: preferably an expensive one that the player owns or can afford, otherwise the
    // rookie string. Returns an empty id if no string is for sale.
    std::string GetRecommendedStringId(const std::string& ignored = {}) const;
    // Returns all strings that the player has or can buy more of, sorted for display.
    std::vector<std::string> Listed() const;
    ViewData GetConsumableViewData(const std::string& itemId) const;
    // Returns the price of a pack of this string in coins, after discounts. Returns 0 if there is no pack.
    int32_t PriceOf(const std::string& itemId) const;

private:
    const ScreenServices& services;
};

}  // namespace Marrowvale
