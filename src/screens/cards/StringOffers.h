#pragma once

#include "screens/ScreenServices.h"
#include "screens/cards/UIMatchmakingConsumableCardView.h"

namespace Marrowvale {

// Decides which racket strings to offer to the player, and returns the data that the strings' cards show.
class StringOffers {
public:
    using ViewData = UIMatchmakingConsumableCardView::ViewData;

    explicit StringOffers(const ScreenServices& services) : services(services) {}

    // Returns the id of the racket string to recommend to the player. Skips `ignored`, and prefers expensive strings
    // that the player owns or can afford. If no string is left, returns the rookie string, which all new players get,
    // even if it's `ignored`. Returns an empty id if the rookie string isn't for sale either.
    std::string GetRecommendedStringId(const std::string& ignored = {}) const;
    // Returns the ids of the player's racket strings, sorted for display. Includes a string that has run out only if
    // the shop sells it.
    std::vector<std::string> Listed() const;
    ViewData GetConsumableViewData(const std::string& itemId) const;
    // Returns the price of a pack of this racket string in coins, after discounts. Returns 0 if no pack is for sale.
    int32_t PriceOf(const std::string& itemId) const;

private:
    const ScreenServices& services;
};

}  // namespace Marrowvale
