#include "screens/cards/characters/UICharacterDeckInfo.h"

#include "metagame/caches/CacheCollection.h"
#include "model/cards/attributes/UIItemAttributeFactory.h"
#include "model/download/ConfigCollection.h"
#include "scene/art/ItemAssetsManager.h"
#include "screens/ScreenServices.h"
#include "screens/cards/widgets/CardTexts.h"

namespace Marrowvale {

UICharacterDeckInfo UICharacterDeckInfo::Of(const ScreenServices& services, const std::string& characterId) {
    const Metagame::ItemConfig& item = services.configs.ItemsConfig.GetItemConfig(characterId);
    const auto& inventory = services.caches.PlayerInventoryCache;
    const auto owned = inventory.GetPlayerItemInfo(characterId);
    const auto& art = Metagame::ItemAssetsManager::Of(services.engine);
    const Metagame::CharacterItemAsset& look = art.GetCharacterItemAsset(characterId);
    const Metagame::ConstantPhysicsItemInfo& body = item.GetConstantPhysics();
    const auto attributesAt = [&](int32_t level) { return services.attributes.GetItemRelevantAttributes(item, level); };

    UICharacterDeckInfo info;
    info.ItemId = characterId;
    info.Name = art.GetItemName(characterId);
    info.PlayStyle = art.GetCharacterPlayStyle(characterId);
    info.Description = art.GetCharacterLongDescription(characterId);
    info.Level = item.GetDisplayLevel(owned->Level);
    info.MaxLevel = item.GetDisplayMaxLevel();
    info.CopiesOwned = owned->CopiesOwned;
    info.CopiesToUpgrade = item.MetagameInfo().GetCopiesForNextLevel(owned->Level);
    info.UnlockTour = services.configs.TourConfig.GetTourById(item.MetagameInfo().UnlockTourId).TourNumber;
    info.MissingTour = ArenaToWaitFor(services, item);
    info.Order = look.Order;
    info.CanEquip = inventory.HasItem(characterId);
    const auto equipped = inventory.GetEquippedCharacter();
    info.IsEquipped = equipped && equipped->ItemId == characterId;
    info.IsNew = owned->IsNew;
    info.IsMaxLevel = item.IsMaxLevel(owned->Level);
    info.IsFemale = look.IsFemale;
    info.LeftHanded = body.LeftHanded;
    info.Age = look.Age;
    info.Height = Metagame::UIDistanceDisplayFormatter().GetDisplayFormatted(body.Height);
    info.Figure = art.GetCharacterSpriteBySkin(characterId, info.IsEquipped ? inventory.GetEquippedSkinId() : "",
                                               Metagame::ItemAssetsManager::CharacterPose::Figure);
    info.Face = art.GetCharacterSpriteBySkin(characterId, "", Metagame::ItemAssetsManager::CharacterPose::Face);
    info.Color = art.GetCharacterColor(characterId);
    info.Attributes = attributesAt(owned->Level);
    info.AttributesUpgrade = attributesAt(item.GetNextLevel(owned->Level));
    info.AttributesMaxLevel = attributesAt(item.GetMaxLevel());
    info.Upgrade = UpgradeOffer::Of(services, characterId);
    info.CanUpgrade = info.CanEquip && !info.IsMaxLevel && info.Upgrade.hasCoins && info.Upgrade.copiesMissing == 0;
    return info;
}

}  // namespace Marrowvale
