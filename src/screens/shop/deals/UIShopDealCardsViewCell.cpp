#include "screens/shop/deals/UIShopDealCardsViewCell.h"

#include "core/util/Localization.h"
#include "screens/ScreenServices.h"
#include "screens/shop/ShopTexts.h"

namespace Marrowvale {

void UIShopDealCardsViewCell::Setup(const ScreenServices&, const UIShopCardsInfo& info) {
    enabledButton->SetActive(!info.purchaseLimitReached);
    disabledButton->SetActive(info.purchaseLimitReached);
    disabledOverlay->SetActive(info.purchaseLimitReached);
    cellButton->SetInteractable(true);
}

void UIShopDealCardsViewCell::SetupCallback(std::function<void()> callback) {
    taps = cellButton->onClick.Add(std::move(callback));
}

void UIShopGiftCardsViewCell::Setup(const ScreenServices& services, const UIShopCardsInfo& info) {
    UIShopDealCardsViewCell::Setup(services, info);
    const bool hasCurrency = info.gems > 0 || info.coins > 0;
    gemsImage->SetActive(info.gems > 0);
    coinsImage->SetActive(info.gems == 0 && info.coins > 0);
    giftSprite->Object().SetActive(!hasCurrency);
    giftSprite->SetSprite(info.sprite);
    giftTextTitle->SetText(hasCurrency ? GroupedNumber(info.gems > 0 ? info.gems : info.coins) : info.title);
    giftQuantity->SetText(hasCurrency ? "" : "x" + std::to_string(info.giftQuantity));
    giftTag->SetActive(!info.purchaseLimitReached);
}

void UIShopItemCardsViewCell::Setup(const ScreenServices& services, const UIShopCardsInfo& info) {
    UIShopDealCardsViewCell::Setup(services, info);
    textPrice->SetText(GroupedNumber(info.price));
    itemCardView->SetupShopCard(info.card, !info.owned);
    lockedButton->SetActive(info.isLocked);
    if (!info.isLocked) return;
    minTourLabel->SetText(services.texts.GetLocalizedString("matchlog_tour_label", {std::to_string(info.minTour)}));
    for (const auto& part : {enabledButton, disabledButton, disabledOverlay}) part->SetActive(false);
    cellButton->SetInteractable(false);
}

}  // namespace Marrowvale
