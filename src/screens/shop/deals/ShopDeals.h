#pragma once

#include <vector>

#include "model/cards/attributes/UIItemAttributeData.h"
#include "screens/cards/widgets/ItemCardData.h"

namespace Marrowvale {

// One of the daily deals: copies of a card for gems, or a free gift.
struct UIShopCardsInfo {
    std::string packId;
    std::string itemId;  // empty if the gift consists of coins or gems
    ItemCardData card;
    std::string title;  // only for gifts
    std::shared_ptr<const Platform::Sprite> sprite;
    int32_t price = 0;
    int32_t cardsAvailableToPurchase = 0;
    bool purchaseLimitReached = false;
    int32_t copiesOwned = 0;
    int32_t copiesForUpgrade = 0;  // below 1 if there is no next level
    bool owned = false;
    bool freeGift = false;
    int32_t giftQuantity = 0;
    int32_t gems = 0, coins = 0;
    int32_t minTour = 0;  // the tour that unlocks the deal
    bool isLocked = false;
};

// Returns the gifts first, then the cards by rarity, and last the deals that the player's tours haven't unlocked yet.
std::vector<UIShopCardsInfo> GetShopDeals(const ScreenServices& services);

}  // namespace Marrowvale
