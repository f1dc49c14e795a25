#include "screens/shop/gallery/UIBaseRewardClaimHandler.h"

#include "screens/shop/wallet/IUIWalletViewController.h"

namespace Marrowvale {

void UIBaseRewardClaimHandler::ShowPrizes(const Metagame::PurchaseReward& reward, Next success) {
    std::vector<Prize> prizes;  // in reverse order, because the last one is shown first
    if (showSkin)
        for (const std::string& skin : reward.NewSkins) prizes.insert(prizes.begin(), {showSkin, skin});
    if (showItem)
        for (const auto& [item, count] : reward.PackReward.Items) prizes.push_back({showItem, item});
    ShowNext(std::move(prizes), reward.PackReward, std::move(success));
}

void UIBaseRewardClaimHandler::ShowNext(std::vector<Prize> prizes, const Metagame::PackRewardInfo& currencies,
                                        Next success) {
    if (!prizes.empty()) {
        const Prize next = prizes.back();
        prizes.pop_back();
        return next.show(next.id, [=, this] { ShowNext(prizes, currencies, success); });
    }
    if (animator) {
        animator->RunGemsAnimation(currencies.HardCurrency, animatorPosition, {});
        animator->RunCoinsAnimation(currencies.SoftCurrency, animatorPosition, {});
    }
    if (success) success();
}

}  // namespace Marrowvale
