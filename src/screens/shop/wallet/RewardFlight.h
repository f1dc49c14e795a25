#pragma once

#include "platform/math/Vector2.h"

namespace Metagame {
struct PackRewardInfo;
}

namespace Marrowvale {

class IUICurrencyAnimator;
class UIShopBuyConsumableAnimationManager;
struct ScreenServices;

// Coins and gems that the player has just got fly into his purse, and cards to where the screen has them fly.
void LetFly(const ScreenServices& services, const Metagame::PackRewardInfo& reward, Platform::Vector2 origin,
            IUICurrencyAnimator& wallet, UIShopBuyConsumableAnimationManager& cards);

}  // namespace Marrowvale
