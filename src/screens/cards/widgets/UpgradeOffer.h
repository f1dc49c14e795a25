#pragma once

#include <cstdint>
#include <string>

namespace Marrowvale {

struct ScreenServices;

// What a card's next level takes, and whether the player has it.
struct UpgradeOffer {
    int32_t price = 0;       // in coins, with what a promotion takes off; nothing at the highest level
    float discount = 1.0f;   // the share that a promotion leaves
    bool isReduced = false;  // by a promotion
    bool hasCoins = true;
    int32_t copiesMissing = 0;

    static UpgradeOffer Of(const ScreenServices& services, const std::string& itemId);
};

}  // namespace Marrowvale
