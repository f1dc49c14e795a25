/*
 * Shows what one string does, how many the player owns and the packs in which it is sold. The
 * constructor fills everything from the request and the caches; after that, UpdateInformation
 * brings in a new number of copies and counts up or down to it. A request for information only
 * hides the quantity, the equipped mark, the packs and the hint on how to get the string.
 */
#include "ui/screens/cards/strings/UIConsumableInfoViewController.h"

#include <algorithm>

#include "metagame/caches/CacheCollection.h"
#include "metagame/model/cards/attributes/UIItemAttributeFactory.h"
#include "metagame/model/download/ConfigCollection.h"
#include "scene/art/ItemAssetsManager.h"
#include "ui/screens/cards/widgets/UIMatchingAttribute.h"
#include "ui/screens/shop/ShopTexts.h"

namespace Marrowvale {

UIConsumableInfoViewController::UIConsumableInfoViewController(UIConsumableInfoView& view,
                                                               UIViewControllerFactory& screens,
                                                               ConsumableInfoRequest newRequest)
    : PopupViewController(view),
      screens(screens),
      request(std::move(newRequest)),
      isConsumable(screens.services.configs.ItemsConfig.GetItemConfig(request.stringId).IsConsumable()) {
    const auto& art = Metagame::ItemAssetsManager::Of(GetEngine());
    view.nameLabel->SetText(art.GetItemName(request.stringId));
    view.image->SetSprite(art.GetItemSprite(request.stringId));
    ShowAttributes();
    const int32_t copies = screens.services.caches.PlayerInventoryCache.GetCopiesOwned(request.stringId);
    ShowQuantity(copies);
    ShowEquipped(copies);
    ShowPacks();
    Subscribe(view.close->onClick, [this] { Back(); });
    Subscribe(view.equipButton->onClick, [this] { Leave(request.onEquip); });
}

void UIConsumableInfoViewController::ShowAttributes() {
    const ScreenServices& services = screens.services;
    const auto& string = services.configs.ItemsConfig.GetItemConfig(request.stringId);
    for (const auto& attribute : services.attributes.GetConsumableRelevantAttributes(string)) {
        // Attributes without a noticeable effect get no row.
        if (!IsOfUse(attribute)) continue;
        auto& row = TView().attribute->Create<UIMatchingAttribute>(*TView().attributesHolder);
        row.SetUp(attribute);
        row.SetupTooltip(*TView().tooltipLayer);
    }
}

// Remembers the number on display, so that a later count starts from what the player sees. Strings
// that are not consumable show an infinity sign whatever the number.
void UIConsumableInfoViewController::ShowQuantity(int32_t copies) {
    shownCopies = copies;
    TView().quantityLabel->Object().Parent()->SetActive(!request.isInfoOnly);
    TView().quantityLabel->SetText(isConsumable ? "x" + GroupedNumber(copies) : "∞");
}

void UIConsumableInfoViewController::ShowEquipped(int32_t copies) {
    const bool isEquipped =
        screens.services.caches.PlayerInventoryCache.ActiveDeck().HasItemIdEquipped(request.stringId);
    TView().equippedMark->SetActive(isEquipped && !request.isInfoOnly);
    // The button appears only if the caller gave something to do on equipping and the string is
    // not equipped yet. A consumable with 0 copies still shows it, but it cannot be pressed.
    TView().equipButton->Object().SetActive(!isEquipped && request.onEquip != nullptr);
    TView().equipButton->SetInteractable(copies > 0 || !isConsumable);
}

void UIConsumableInfoViewController::ShowPacks() {
    const ScreenServices& services = screens.services;
    // An empty list for information only hides the pack area by the same check as a string that is
    // not sold.
    auto packs =
        request.isInfoOnly ? std::vector<UIShopConsumableInfo>() : GetConsumablesInfo(services, request.stringId);
    std::ranges::stable_sort(packs, {}, &UIShopConsumableInfo::cellRewardedQuantity);
    TView().packs->SetActive(!packs.empty());
    const bool isOwned = services.caches.PlayerInventoryCache.HasItem(request.stringId);
    // The hint is for a string that is neither sold nor owned.
    TView().wayToGet->SetActive(packs.empty() && !isOwned && !request.isInfoOnly);

    for (const UIShopConsumableInfo& pack : packs) {
        auto& cell = TView().pack->Create<UIStringPackView>(*TView().packs);
        cell.image->SetSprite(pack.cellImage);
        cell.quantityLabel->SetText("x" + GroupedNumber(QuantityNow(services, pack)));
        cell.priceLabel->SetText(GroupedNumber(PriceNow(services, pack)));
        cell.badges.Show(services.caches.PromotionsCache, services.texts);
        // The whole cell and its buy button do the same.
        for (Platform::Button* button : {cell.Object().Get<Platform::Button>(), cell.buy.Get()}) {
            // The pack is captured by value because the list it comes from is gone when this
            // function returns.
            Subscribe(button->onClick, [this, pack] {
                // A double tap buys one.
                if (IsReady() && !IsPresenting() && !counting.IsActive())
                    PurchaseString(screens, *this, pack, request.location);
            });
        }
    }
}

void UIConsumableInfoViewController::UpdateInformation(int32_t, int32_t copiesOwned, bool) {
    constexpr float Counting = 0.5f;
    // Each step goes through ShowQuantity and drops the fraction, so 7.9 is shown as 7. Until the
    // count is over, the pack buttons ignore taps.
    counting = GetEngine().tweens.FromTo(static_cast<float>(shownCopies), static_cast<float>(copiesOwned), Counting,
                                         [this](float copies) { ShowQuantity(static_cast<int32_t>(copies)); });
    counting.SetObject(TView());
    // Uses the final number at once, so the equip button does not wait for the count.
    ShowEquipped(copiesOwned);
}

}  // namespace Marrowvale
