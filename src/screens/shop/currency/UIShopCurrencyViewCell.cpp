#include "screens/shop/currency/UIShopCurrencyViewCell.h"

#include <algorithm>

#include "core/tasks/Singleton.h"
#include "core/util/Localization.h"
#include "metagame/caches/CacheCollection.h"
#include "platform/math/Mathf.h"
#include "screens/ScreenServices.h"
#include "screens/shop/ShopPictures.h"
#include "screens/shop/ShopTexts.h"

namespace Marrowvale {

using Metagame::UIShopCurrencyPromotionState;

UIShopCurrencyInfo UIShopCurrencyInfo::OfCoins(const ScreenServices& services, const Metagame::PurchasePackData& pack) {
    return {.cellId = pack.Id,
            .cellTitle = services.texts.GetName(pack.NameKey),
            .cellReward = pack.Reward.SoftCurrency,
            .cellPrice = GroupedNumber(pack.BuyInfo.HardCurrency),
            .cellPackBadget = pack.PackBadget,
            .cellPromotionInfo = services.caches.PromotionsCache.CreateShopCurrencyPromotionInfo(pack.Id, false)};
}

UIShopCurrencyInfo UIShopCurrencyInfo::OfGems(const ScreenServices& services, const Metagame::PurchasePackData& pack) {
    return {.cellId = pack.Id,
            .cellTitle = services.texts.GetName(pack.NameKey),
            .cellReward = pack.Reward.HardCurrency,
            .cellCoins = pack.Reward.SoftCurrency,
            .cellPrice =
                services.caches.PlayerShopCache.GetIapPrice(pack.BuyInfo.Sku, services.texts.GetLocalizedString("get")),
            .cellPackBadget = pack.PackBadget,
            .cellPromotionInfo = services.caches.PromotionsCache.CreateShopCurrencyPromotionInfo(pack.Id, true)};
}

int32_t UIShopCurrencyInfo::TotalReward() const {
    if (cellIsPromotional) return cellReward;
    switch (cellPromotionInfo.state) {
        case UIShopCurrencyPromotionState::None: break;
        case UIShopCurrencyPromotionState::First_Purchaase: return cellReward * 2;
        case UIShopCurrencyPromotionState::Currency_Promotion:
            return cellReward + Platform::Mathf::RoundToInt(cellPromotionInfo.value * static_cast<float>(cellReward));
    }
    return cellReward;
}

namespace {

using Packs = Metagame::IPlayerShopCacheReadonly::Packs;

std::vector<UIShopCurrencyInfo> DescribeGems(const ScreenServices& services, const Packs& packs) {
    std::vector<UIShopCurrencyInfo> infos;
    for (const auto& [id, pack] : packs) infos.push_back(UIShopCurrencyInfo::OfGems(services, pack));
    std::ranges::stable_sort(infos, {}, &UIShopCurrencyInfo::cellReward);
    return infos;
}

}  // namespace

std::vector<UIShopCurrencyInfo> GetCoinPacks(const ScreenServices& services) {
    std::vector<const Metagame::PurchasePackData*> packs;
    for (const auto& [id, pack] : services.caches.PlayerShopCache.ShopCoins()) packs.push_back(&pack);
    std::ranges::stable_sort(packs, {}, [](const auto* pack) { return pack->BuyInfo.HardCurrency; });
    std::vector<UIShopCurrencyInfo> infos;
    for (const auto* pack : packs) infos.push_back(UIShopCurrencyInfo::OfCoins(services, *pack));
    return infos;
}

std::vector<UIShopCurrencyInfo> GetGemPacks(const ScreenServices& services) {
    return DescribeGems(services, services.caches.PlayerShopCache.ShopGems());
}

std::vector<UIShopCurrencyInfo> GetGemPromotions(const ScreenServices& services) {
    auto infos = DescribeGems(services, services.caches.PlayerShopCache.GemsPromotions());
    for (UIShopCurrencyInfo& info : infos) info.cellIsPromotional = true;
    return infos;
}

void UIShopCurrencyViewCell::SetupCell(const ScreenServices& services, const UIShopCurrencyInfo& info) {
    image->SetSprite(ServiceOf<ShopPictures>(GetEngine()).Of(info.cellId));
    labelPackQnt->SetText(GroupedNumber(info.TotalReward()));
    labelPackPrice->SetText(info.cellPrice);
    specialOffer->SetActive(info.cellIsPromotional);
    enoughGems->SetActive(info.cellIsEnough);
    const bool hasBadge = !info.cellPackBadget.empty() && !info.cellIsPromotional;
    discountBg->SetActive(hasBadge);
    if (hasBadge) discountText->SetText(services.texts.GetName(info.cellPackBadget));

    const std::string origin = GroupedNumber(info.cellReward);
    const bool isFirst = info.cellPromotionInfo.state == UIShopCurrencyPromotionState::First_Purchaase;
    const bool hasBonus = info.TotalReward() != info.cellReward;
    bonusBg->SetActive(hasBonus);
    bonusText->SetText(isFirst ? "X2" : PercentText(services.texts, "+", info.cellPromotionInfo.value));
    std::string more = isFirst ? origin + "+" + origin : hasBonus ? origin : "";
    if (info.cellCoins > 0)
        more = "+" + GroupedNumber(info.cellCoins) + " " + services.texts.GetLocalizedString("free_coins_label");
    originText->Object().SetActive(!more.empty());
    originText->SetText(more);
}

void UIShopCurrencyViewCell::SetDisabled(bool disabled) {
    cellButton->SetInteractable(!disabled);
    loadingModal->SetActive(disabled);
}

void UIShopCurrencyViewCell::SetupCallback(const std::function<void()>& callback) {
    taps[0] = cellButton->onClick.Add(callback);
    taps[1] = Object().Get<Platform::Button>()->onClick.Add([this, callback] {
        if (cellButton->IsInteractable()) callback();
    });
}

}  // namespace Marrowvale
