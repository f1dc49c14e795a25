#pragma once

#include <cstdint>
#include <string>

namespace Marrowvale {

struct ScreenServices;

// The price of a card's next level, and what the player lacks for it.
struct UpgradeOffer {
    int32_t price = 0;       // in coins, after discounts; 0 at the highest level
    float discount = 1.0f;   // the promotion's factor, such as 0.8 for 20% off; `price` already includes it
    bool isReduced = false;  // whether a promotion reduces the price
    bool hasCoins = true;
    int32_t copiesMissing = 0;

    static UpgradeOffer Of(const ScreenServices& services, const std::string& itemId);
};

}  // namespace Marrowvale
