#include "screens/cards/widgets/ItemCardData.h"

#include "model/cards/ItemConfigCollection.h"
#include "model/cards/PlayerItemInfo.h"
#include "model/download/ConfigCollection.h"
#include "scene/art/ItemAssetsManager.h"
#include "screens/ScreenServices.h"

namespace Marrowvale {

using Metagame::ItemAssetsManager;

ItemCardData ItemCardData::Of(const ScreenServices& services, const Metagame::ServerItem& item) {
    if (!services.configs.ItemsConfig.HasItem(item.Id)) return {};
    const Metagame::ItemConfig& config = services.configs.ItemsConfig.GetItemConfig(item.Id);
    const auto& art = ItemAssetsManager::Of(services.engine);
    return {.Rarity = config.MetagameInfo().Rarity,
            .Image = art.GetItemSprite(item.Id),
            .Name = art.GetItemName(item.Id),
            .Level = config.GetDisplayLevel(item.Level),
            .IsMaxLevel = config.IsMaxLevel(item.Level)};
}

ConsumableCardData ConsumableCardData::Of(const ScreenServices& services, const Metagame::PlayerItemInfo& string) {
    const auto& items = services.configs.ItemsConfig;
    const auto& art = ItemAssetsManager::Of(services.engine);
    return {.Image = art.GetItemSprite(string.ItemId),
            .Name = art.GetItemName(string.ItemId),
            .Quantity = string.CopiesOwned,
            .IsConsumable = !items.HasItem(string.ItemId) || items.GetItemConfig(string.ItemId).IsConsumable()};
}

}  // namespace Marrowvale
