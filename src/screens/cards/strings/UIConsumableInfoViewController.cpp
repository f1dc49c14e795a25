#include "screens/cards/strings/UIConsumableInfoViewController.h"

#include <algorithm>

#include "metagame/caches/CacheCollection.h"
#include "model/cards/attributes/UIItemAttributeFactory.h"
#include "model/download/ConfigCollection.h"
#include "scene/art/ItemAssetsManager.h"
#include "screens/cards/widgets/UIMatchingAttribute.h"
#include "screens/shop/ShopTexts.h"

namespace Marrowvale {

UIConsumableInfoViewController::UIConsumableInfoViewController(UIConsumableInfoView& view,
                                                               UIViewControllerFactory& screens,
                                                               ConsumableInfoRequest newRequest)
    : PurchasePopup(view, newRequest.isInfoOnly ? nullptr : &newRequest.wallet),
      screens(screens),
      request(std::move(newRequest)),
      isConsumable(screens.services.configs.ItemsConfig.GetItemConfig(request.stringId).IsConsumable()),
      prices(screens.services, [this] { ShowPrices(); }) {
    const auto& art = Metagame::ItemAssetsManager::Of(GetEngine());
    view.nameLabel->SetText(art.GetItemName(request.stringId));
    view.image->SetSprite(art.GetItemSprite(request.stringId));
    ShowAttributes();
    view.usedUp->SetActive(isConsumable);
    const int32_t copies = screens.services.caches.PlayerInventoryCache.GetCopiesOwned(request.stringId);
    ShowQuantity(copies);
    view.flight->Setup(copies);
    ShowEquipped(copies);
    AddPacks();
    ShowPrices();
    Subscribe(view.close->onClick, [this] { Back(); });
    Subscribe(view.equipButton->onClick, [this] { Leave(request.onEquip); });
}

void UIConsumableInfoViewController::ShowAttributes() {
    const ScreenServices& services = screens.services;
    const auto& string = services.configs.ItemsConfig.GetItemConfig(request.stringId);
    AddAttributes(*TView().attribute, *TView().attributesHolder,
                  services.attributes.GetConsumableRelevantAttributes(string), TView().tooltipLayer.Get());
}

void UIConsumableInfoViewController::ShowQuantity(int32_t copies) {
    TView().quantityLabel->Object().Parent()->SetActive(!request.isInfoOnly);
    TView().quantityLabel->SetText(isConsumable ? "x" + GroupedNumber(copies) : "∞");
}

void UIConsumableInfoViewController::ShowEquipped(int32_t copies) {
    const bool isEquipped =
        screens.services.caches.PlayerInventoryCache.ActiveDeck().HasItemIdEquipped(request.stringId);
    const bool isShown = isEquipped && !request.isInfoOnly, hasRunOut = isConsumable && copies < 1;
    TView().equippedMark->SetActive(isShown && !hasRunOut);
    TView().equippedWithZeroMark->SetActive(isShown && hasRunOut);
    TView().equipButton->Object().SetActive(!isEquipped && request.onEquip != nullptr);
    TView().equipButton->SetInteractable(copies > 0 || !isConsumable);
}

void UIConsumableInfoViewController::AddPacks() {
    const ScreenServices& services = screens.services;
    auto packs =
        request.isInfoOnly ? std::vector<UIShopConsumableInfo>() : GetConsumablesInfo(services, request.stringId);
    std::ranges::stable_sort(packs, {}, &UIShopConsumableInfo::cellRewardedQuantity);
    TView().packs->SetActive(!packs.empty());
    const bool isOwned = services.caches.PlayerInventoryCache.HasItem(request.stringId);
    TView().wayToGet->SetActive(packs.empty() && !isOwned && !request.isInfoOnly);

    for (const UIShopConsumableInfo& pack : packs) {
        auto& cell = TView().pack->Create<UIStringPackView>(*TView().packs);
        packCells.push_back({pack, &cell});
        cell.image->SetSprite(pack.cellImage);
        // Only the button with the price buys the pack, so turn off the one that covers the whole tile.
        cell.Object().Get<Platform::Button>()->SetEnabled(false);
        Subscribe(cell.buy->onClick, [this, pack] {
            if (IsReady() && !IsPresenting() && prices.HaveSettled())
                PurchaseString(screens, *this, pack, request.location);
        });
    }
}

void UIConsumableInfoViewController::ShowPrices() {
    const ScreenServices& services = screens.services;
    for (const auto& [pack, cell] : packCells) {
        cell->quantityLabel->SetText("x" + GroupedNumber(QuantityNow(services, pack)));
        cell->priceLabel->SetText(GroupedNumber(PriceNow(services, pack)));
        cell->badges.Show(services.caches.PromotionsCache, services.texts);
    }
}

// Called after a purchase. Updates the number of copies while cards fly out of the pack that was bought. The larger the
// pack, the more cards.
void UIConsumableInfoViewController::UpdateInformation(int32_t copiesAdded, int32_t copiesOwned, bool) {
    ShowEquipped(copiesOwned);
    const auto pack =
        std::ranges::find(packCells, copiesAdded, [](const PackCell& cell) { return cell.pack.cellRewardedQuantity; });
    if (pack == packCells.end()) return ShowQuantity(copiesOwned);
    constexpr float More = 0.5f;
    const auto corners = pack->view->image->GetRect().WorldCorners();
    TView().flight->CardsBuyStart(
        copiesOwned, 1.0f + More * static_cast<float>(pack - packCells.begin()),
        {(corners[0] + corners[2]) * 0.5f, pack->view->image->GetSprite(), QuantityNow(screens.services, pack->pack)},
        [this](int32_t copies) { ShowQuantity(copies); });
}

}  // namespace Marrowvale
