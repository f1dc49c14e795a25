/*
 * Lists the skins on sale that the player doesn't own, and shows each as a tappable cell.
 * GetShopSkins() joins shop packs with skin, character and arena data and sorts the result. The
 * controller rebuilds its cells from that list when presented and whenever the inventory cache
 * notifies it, so a skin disappears once it is owned. Taps pass the skin's data to the callback
 * given by the owner of the controller.
 */
#include "screens/shop/skins/UIShopSkinCardsViewController.h"

#include <algorithm>
#include <tuple>

#include "core/util/Localization.h"
#include "metagame/caches/CacheCollection.h"
#include "scene/art/ItemAssetsManager.h"
#include "screens/shop/ShopTexts.h"
#include "ui/wireframe/UITennisSceneWireframe.h"

namespace Marrowvale {

std::vector<UIShopSkinCardsInfo> GetShopSkins(const ScreenServices& services) {
    const auto& inventory = services.caches.PlayerInventoryCache;
    const auto& art = Metagame::ItemAssetsManager::Of(services.engine);
    std::vector<UIShopSkinCardsInfo> skins;
    for (const auto& [id, pack] : services.caches.PlayerShopCache.ShopSkins()) {
        const std::string skinId = pack.Reward.SkinReward();
        if (inventory.HasSkin(skinId)) continue;
        const auto& skin = services.configs.SkinsConfig.GetSkinConfig(skinId);
        const auto& character = services.configs.ItemsConfig.GetItemConfig(skin.EquippableItemId);
        skins.push_back(
            {.cellId = skinId,
             .packId = pack.Id,
             .cellTitle = services.texts.GetName(skin.SkinLocalizationKey),
             .characterName = art.GetItemName(skin.EquippableItemId),
             .cellPrice = pack.BuyInfo.HardCurrency,
             .sprite = art.GetCharacterSpriteBySkin(skin.EquippableItemId, skinId),
             .hasCharacter = inventory.HasItem(skin.EquippableItemId),
             .characterOrder = art.GetCharacterItemAsset(skin.EquippableItemId).Order,
             .characterTour = services.configs.TourConfig.GetTourById(character.MetagameInfo().UnlockTourId).TourNumber,
             .skinTier = skin.SkinTier});
    }
    // False sorts before true, so owned characters lead. Within each group the order is arena,
    // then character, then tier from high to low: tiers 3 and 1 become -3 and -1, which puts tier
    // 3 first. Equal skins keep the order of the shop cache.
    std::ranges::stable_sort(skins, {}, [](const UIShopSkinCardsInfo& skin) {
        return std::tuple(!skin.hasCharacter, skin.characterTour, skin.characterOrder, -skin.skinTier);
    });
    return skins;
}

void UIShopSkinCardsViewCell::SetupCell(const UIShopSkinCardsInfo& info, std::function<void()> callback) {
    image->SetSprite(info.sprite);
    skinName->SetText(info.cellTitle);
    characterName->SetText(info.characterName);
    price->SetText(GroupedNumber(info.cellPrice));
    lockedContainer->SetActive(!info.hasCharacter);
    // The cell holds the subscription in `taps`, so assigning a new one replaces the previous
    // callback.
    taps = cellButton->onClick.Add(std::move(callback));
}

UIShopSkinCardsViewController::UIShopSkinCardsViewController(UIShopSkinCardsView& view, const ScreenServices& services,
                                                             SkinClicked onClicked)
    : ViewControllerImplementation(view), services(services), onClicked(std::move(onClicked)) {
    Subscribe(view.cellExpect->onClick, [&services] {
        services.wireframe.ShowMessage(services.texts.GetLocalizedString("activity_look_forward_to"));
    });
}

void UIShopSkinCardsViewController::Present() {
    // Dismiss() ends this subscription, so the cells follow the inventory only while the section
    // is presented.
    inventory = services.caches.PlayerInventoryCache.AddCacheObserverCallback([this](const auto&) { SetupCells(); });
    SetupCells();
    // Only the cells built on presenting play their entrance. Later rebuilds from the observer
    // skip it.
    for (const auto& cell : cells) cell->transitionEnter->Play();
}

void UIShopSkinCardsViewController::SetupCells() {
    for (const auto& cell : std::exchange(cells, {})) cell->Object().Destroy();
    for (const UIShopSkinCardsInfo& skin : GetShopSkins(services)) {
        auto& cell = TView().cellTemplate->Create<UIShopSkinCardsViewCell>(TView().Object());
        // The skin is captured by value because the list from GetShopSkins() is gone after the
        // loop.
        cell.SetupCell(skin, [this, skin] { onClicked(skin); });
        cells.push_back(&cell);
    }
    // New cells are added on each rebuild, so this tile has to be moved behind them again.
    TView().cellExpect->Object().SetAsLastSibling();
}

}  // namespace Marrowvale
