#include "screens/shop/wallet/RewardFlight.h"

#include "model/shop/PackRewardInfo.h"
#include "screens/services/RewardLook.h"
#include "screens/shop/strings/UIShopBuyConsumableAnimationManager.h"
#include "screens/shop/wallet/IUIWalletViewController.h"

namespace Marrowvale {

void AnimateReward(const ScreenServices& services, const Metagame::PackRewardInfo& reward, Platform::Vector2 origin,
                   IUICurrencyAnimator& wallet, UIShopBuyConsumableAnimationManager& cards) {
    wallet.RunCoinsAnimation(reward.SoftCurrency, origin, {});
    wallet.RunGemsAnimation(reward.HardCurrency, origin, {});
    const float depth = cards.Object().transform.Position().z;
    for (const RewardLook& thing : DescribeReward(services, reward)) {
        if (thing.kind != RewardLook::Kind::Item) continue;
        cards.CardsGetStart(0, {{origin.x, origin.y, depth}, thing.picture, thing.count});
    }
}

}  // namespace Marrowvale
