#pragma once

#include "platform/math/Vector2.h"

namespace Metagame {
struct PackRewardInfo;
}

namespace Marrowvale {

class IUICurrencyAnimator;
class UIShopBuyConsumableAnimationManager;
struct ScreenServices;

// Shows a reward that the player has just received: coins and gems fly to the wallet, and `cards` animates the cards.
void AnimateReward(const ScreenServices& services, const Metagame::PackRewardInfo& reward, Platform::Vector2 origin,
                   IUICurrencyAnimator& wallet, UIShopBuyConsumableAnimationManager& cards);

}  // namespace Marrowvale
