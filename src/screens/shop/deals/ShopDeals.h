#pragma once

#include <vector>

#include "model/cards/attributes/UIItemAttributeData.h"
#include "screens/cards/widgets/ItemCardData.h"

namespace Marrowvale {

// One of the daily deals. It's either copies of a card that the player can buy for gems, or a free gift.
struct UIShopCardsInfo {
    std::string packId;
    std::string itemId;  // empty if the gift is only coins or gems
    ItemCardData card;
    std::string title;  // set only for gifts
    std::shared_ptr<const Platform::Sprite> sprite;
    int32_t price = 0;
    int32_t cardsAvailableToPurchase = 0;
    bool purchaseLimitReached = false;
    int32_t copiesOwned = 0;
    int32_t copiesForUpgrade = 0;  // copies needed for the next level; below 1 at the highest level
    bool owned = false;
    bool freeGift = false;
    int32_t giftQuantity = 0;
    int32_t gems = 0, coins = 0;
    int32_t minTour = 0;  // number of the arena that unlocks the deal
    bool isLocked = false;
};

// Returns the daily deals: first the gifts, then the cards by rarity, and last the deals for which the player must
// still unlock an arena.
std::vector<UIShopCardsInfo> GetShopDeals(const ScreenServices& services);

}  // namespace Marrowvale
