#include "scene/art/ItemAssetsManager.h"

#include <set>

#include "core/logging/Logger.h"
#include "core/util/TextUtil.h"
#include "model/cards/Deck.h"
#include "scene/art/OutfitDownloads.h"
#include "stage/Stage.h"
#include "ui/views/Framework.h"

namespace Metagame {

using Marrowvale::ServiceOf;
using Marrowvale::UI::Framework;

namespace {

// Logs outfits that have no art, each one only once.
struct UnknownOutfits {
    explicit UnknownOutfits(Platform::Engine&) {}

    void Tell(const std::string& skinId) {
        if (known.insert(skinId).second) Logger::LogError("No art for the outfit {skinId}", skinId);
    }

    std::set<std::string> known;
};

template <class Assets>
Assets Read(Platform::Engine& engine, const char* name) {
    return Platform::Stage::Of(engine)->assets.ReadData<Assets>(name);
}

// The names of the pictures of characters and outfits, in the same order as CharacterPose.
constexpr std::string CharacterItemAsset::* CharacterPictures[] = {
    &CharacterItemAsset::FaceSpriteAssetName, &CharacterItemAsset::ItemSpriteAssetName,
    &CharacterItemAsset::FullBodySpriteAssetName, &CharacterItemAsset::EndGameSpriteAssetName,
    &CharacterItemAsset::DefeatSpriteAssetName};
constexpr std::string SkinAsset::* SkinPictures[] = {
    &SkinAsset::FaceSpriteAssetName, &SkinAsset::ItemSpriteAssetName, &SkinAsset::ItemLargeSpriteAssetName,
    &SkinAsset::EndGameSpriteAssetName, &SkinAsset::DefeatSpriteAssetName};

}  // namespace

ItemAssetsManager::ItemAssetsManager(Platform::Engine& engine)
    : assets(Read<ItemAssetsCollection>(engine, "ItemAssets.json")),
      skins(Read<SkinAssetsCollection>(engine, "SkinAssets.json")),
      engine(engine) {}

ItemAssetsManager& ItemAssetsManager::Of(Platform::Engine& engine) { return ServiceOf<ItemAssetsManager>(engine); }

void ItemAssetsManager::CompleteFor(std::shared_ptr<const ItemConfigCollection> items) {
    cards = std::move(items);
    for (const auto& [id, item] : cards->Items()) {
        if (!assets.GetItemAssetById(id)) Logger::LogError("No art for the card {cardId}", id);
    }
}

const ItemAsset* ItemAssetsManager::Find(const std::string& itemId) const {
    if (const ItemAsset* own = assets.GetItemAssetById(itemId)) return own;
    return cards && cards->HasItem(itemId) ? &assets.FallbackOf(cards->GetItemConfig(itemId).Type()) : nullptr;
}

ItemAssetsManager::Sprite ItemAssetsManager::Load(const std::string& name) const {
    return name.empty() ? nullptr : Platform::Ui::Of(engine).sprites.Load(name);
}

std::string ItemAssetsManager::Say(const std::string& key) const { return Framework::Of(engine).localize(key); }

std::string ItemAssetsManager::GetItemName(const std::string& itemId) const {
    const ItemAsset* item = Find(itemId);
    return item ? Say(item->ItemNameKey) : "";
}

ItemAssetsManager::Sprite ItemAssetsManager::GetItemSprite(const std::string& itemId) const {
    // Use the picture that shows the whole character. A character's ItemSpriteAssetName shows only the upper half.
    if (const CharacterItemAsset* character = assets.GetCharacterAssetById(itemId))
        return Load(character->CharacterCardSpriteAssetName);
    const ItemAsset* item = Find(itemId);
    return item ? Load(item->ItemSpriteAssetName) : nullptr;
}

ItemAssetsManager::Sprite ItemAssetsManager::GetItemSpecialSprite(const std::string& itemId) const {
    const ItemAsset* item = Find(itemId);
    return item ? Load(item->ItemSpecialSpriteAssetName()) : nullptr;
}

ItemAssetsManager::Sprite ItemAssetsManager::GetItemLargeSprite(const std::string& itemId) const {
    const ItemAsset* item = Find(itemId);
    return item ? Load(item->ItemLargeSpriteAssetName()) : nullptr;
}

ItemAssetsManager::Sprite ItemAssetsManager::GetItemBackground(const std::string& itemId) const {
    const ItemAsset* item = Find(itemId);
    return item ? Load(item->ItemBackgroundSpriteAssetName()) : nullptr;
}

const CharacterItemAsset& ItemAssetsManager::GetCharacterItemAsset(const std::string& characterId) const {
    const CharacterItemAsset* character = assets.GetCharacterAssetById(characterId);
    return character ? *character : assets.GetCharacters().front();
}

std::string ItemAssetsManager::GetCharacterName(const std::string& characterId) const {
    return Say(GetCharacterItemAsset(characterId).IsFemale ? "character_name_female" : "character_name_male");
}

Platform::Gradient ItemAssetsManager::GetCharacterColor(const std::string& characterId) const {
    const auto& colors = GetCharacterItemAsset(characterId).Color;
    return colors.empty() ? Platform::Gradient()
                          : Platform::Gradient(Utils::GetColorFromHtmlString(colors.front()),
                                               Utils::GetColorFromHtmlString(colors.back()));
}

std::string ItemAssetsManager::GetCharacterPlayStyle(const std::string& characterId) const {
    return Say(GetCharacterItemAsset(characterId).CharacterPlayStyleKey);
}

std::string ItemAssetsManager::GetCharacterShortDescription(const std::string& characterId) const {
    return Say(GetCharacterItemAsset(characterId).CharacterShortDescriptionKey);
}

std::string ItemAssetsManager::GetCharacterLongDescription(const std::string& characterId) const {
    return Say(GetCharacterItemAsset(characterId).CharacterLargerDescriptionKey);
}

ItemAssetsManager::Sprite ItemAssetsManager::GetFullBodySprite(const std::string& characterId) const {
    return Load(GetCharacterItemAsset(characterId).FullBodySpriteAssetName);
}

CharacterEquippedAssets ItemAssetsManager::GetVisualItemAssets(const std::vector<std::string>& itemIds,
                                                               const std::string& skinId) const {
    CharacterEquippedAssets look;
    const auto wear = [](auto*& part, const auto* asset) {
        if (asset) part = asset;
    };
    for (const std::string& id : itemIds) {
        if (id.empty()) continue;
        wear(look.Character, assets.GetCharacterAssetById(id));
        wear(look.Racquet, assets.GetRacquetAssetById(id));
        wear(look.Grip, assets.GetGripAssetById(id));
        wear(look.Shoes, assets.GetShoesAssetById(id));
        wear(look.Strings, assets.GetStringsAssetById(id));
        wear(look.Wristband, assets.GetWristbandAssetById(id));
    }
    look.SkinAsset = skins.GetSkinAssetById(skinId);
    // If a player wears no outfit, the id is empty or consists of zeros.
    const bool wearsOne = skinId.find_first_not_of("0-") != std::string::npos;
    if (!look.SkinAsset && wearsOne) ServiceOf<UnknownOutfits>(engine).Tell(skinId);
    return look;
}

CharacterEquippedAssets ItemAssetsManager::GetVisualItemAssets(std::span<const ServerItem> items,
                                                               const std::string& skinId) const {
    std::vector<std::string> ids;
    for (const ServerItem& item : items) ids.push_back(item.Id);
    return GetVisualItemAssets(ids, skinId);
}

CharacterEquippedAssets ItemAssetsManager::GetVisualItemAssets(const Deck& deck) const {
    return GetVisualItemAssets(deck.ItemIds(), deck.Skin);
}

ItemAssetsManager::Sprite ItemAssetsManager::GetCharacterSprite(const CharacterEquippedAssets& look,
                                                                CharacterPose pose) const {
    const auto index = static_cast<size_t>(pose);
    if (look.SkinAsset) {
        const std::string& picture = look.SkinAsset->*SkinPictures[index];
        if (Platform::Stage::Of(engine)->assets.Contains(picture + ".png")) return Load(picture);
        ServiceOf<Marrowvale::OutfitDownloads>(engine).Load(skins.SpritesBundleName);
    }
    return Load((look.Character ? *look.Character : assets.GetCharacters().front()).*CharacterPictures[index]);
}

ItemAssetsManager::Sprite ItemAssetsManager::GetCharacterSpriteBySkin(const std::string& characterId,
                                                                      const std::string& skinId,
                                                                      CharacterPose pose) const {
    return GetCharacterSprite(GetVisualItemAssets({characterId}, skinId), pose);
}

std::string ItemAssetsManager::GetStringDescription(const std::string& stringId) const {
    const StringsItemAsset* strings = assets.GetStringsAssetById(stringId);
    return strings ? Say(strings->ItemDescriptionKey) : "";
}

void ItemAssetsManager::GetStringColors(const std::string& stringId, Platform::Color& color0,
                                        Platform::Color& color1) const {
    const StringsItemAsset* strings = assets.GetStringsAssetById(stringId);
    if (!strings) return;
    color0 = Utils::GetColorFromHtmlString(strings->Color0);
    color1 = Utils::GetColorFromHtmlString(strings->Color1);
}

std::string ItemAssetsManager::GetSkinName(const std::string& skinId) const {
    const SkinAsset* skin = skins.GetSkinAssetById(skinId);
    return skin ? skin->ItemNameKey : "";
}

ItemAssetsManager::Sprite ItemAssetsManager::GetAbilitySprite(const std::string& iconName) const {
    return Load(assets.GetAbilitySprite(iconName));
}

}  // namespace Metagame
