#pragma once

#include <vector>

#include "model/cards/attributes/UIItemAttributeData.h"
#include "screens/cards/widgets/ItemCardData.h"

namespace Marrowvale {

// One of the day's deals: copies of a card for gems, or a gift.
struct UIShopCardsInfo {
    std::string packId;
    std::string itemId;  // none for a gift of coins or gems
    ItemCardData card;
    std::string title;  // of a gift
    std::shared_ptr<const Platform::Sprite> sprite;
    int32_t price = 0;
    int32_t cardsAvailableToPurchase = 0;
    bool purchaseLimitReached = false;
    int32_t copiesOwned = 0;
    int32_t copiesForUpgrade = 0;  // below 1: there is no next level
    bool owned = false;
    bool freeGift = false;
    int32_t giftQuantity = 0;
    int32_t gems = 0, coins = 0;
    int32_t minTour = 0;  // from which on it can be bought
    bool isLocked = false;
};

// Gifts first, then the cards by their rarities; those that the player's tours do not allow yet come last.
std::vector<UIShopCardsInfo> GetShopDeals(const ScreenServices& services);

}  // namespace Marrowvale
