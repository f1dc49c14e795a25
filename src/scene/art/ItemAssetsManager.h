#pragma once

#include <memory>
#include <span>
#include <string>

#include "model/cards/ItemAssets.h"
#include "model/cards/SkinAsset.h"
#include "platform/math/Gradient.h"
#include "stage/ui/drawing/Sprite.h"

namespace Platform {
class Engine;
}

namespace Metagame {

class Deck;
class ItemConfigCollection;

// Provides the names and pictures of all cards, and pictures of characters in their outfits. Each engine has one
// instance.
//
//   const auto& items = ItemAssetsManager::Of(engine);
//   name.SetText(items.GetItemName(itemId));
//   figure.SetSprite(items.GetCharacterSprite(items.GetVisualItemAssets(deck), CharacterPose::Figure));
class ItemAssetsManager {
public:
    using Sprite = std::shared_ptr<const Platform::Sprite>;
    enum class CharacterPose { Face, Bust, Figure, Victory, Defeat };

    explicit ItemAssetsManager(Platform::Engine& engine);
    static ItemAssetsManager& Of(Platform::Engine& engine);

    const ItemAssetsCollection assets;
    const SkinAssetsCollection skins;
    bool DisableTaunt = false;  // if true, characters on screens have a neutral pose

    // Sets the cards that exist, and logs those for which there is no art. Such cards are shown with the default art of
    // their type.
    void CompleteFor(std::shared_ptr<const ItemConfigCollection> items);

    // For an unknown card, the next functions return an empty name or no picture.
    std::string GetItemName(const std::string& itemId) const;
    Sprite GetItemSprite(const std::string& itemId) const;
    Sprite GetItemSpecialSprite(const std::string& itemId) const;
    Sprite GetItemLargeSprite(const std::string& itemId) const;
    Sprite GetItemBackground(const std::string& itemId) const;  // null for most cards

    // The next functions return a character's look and texts. If the id is empty or unknown, they use the first
    // character.
    const CharacterItemAsset& GetCharacterItemAsset(const std::string& characterId) const;
    std::string GetCharacterName(const std::string& characterId) const;  // "Woman" or "Man"
    Platform::Gradient GetCharacterColor(const std::string& characterId) const;
    std::string GetCharacterPlayStyle(const std::string& characterId) const;
    std::string GetCharacterShortDescription(const std::string& characterId) const;
    std::string GetCharacterLongDescription(const std::string& characterId) const;
    Sprite GetFullBodySprite(const std::string& characterId) const;

    // Returns how a player with these cards and this outfit looks.
    CharacterEquippedAssets GetVisualItemAssets(const std::vector<std::string>& itemIds,
                                                const std::string& skinId) const;
    CharacterEquippedAssets GetVisualItemAssets(std::span<const ServerItem> items, const std::string& skinId) const;
    CharacterEquippedAssets GetVisualItemAssets(const Deck& deck) const;
    // The next functions return a picture of a character. If the pictures of the outfit haven't been downloaded yet,
    // they start the download and return a picture without the outfit.
    Sprite GetCharacterSprite(const CharacterEquippedAssets& look, CharacterPose pose) const;
    Sprite GetCharacterSpriteBySkin(const std::string& characterId, const std::string& skinId,
                                    CharacterPose pose = CharacterPose::Victory) const;

    std::string GetStringDescription(const std::string& stringId) const;
    void GetStringColors(const std::string& stringId, Platform::Color& color0, Platform::Color& color1) const;

    // Returns the localization key of an outfit's name.
    std::string GetSkinName(const std::string& skinId) const;

    // Returns the picture of a card's ability. Pass the name of the ability's icon.
    Sprite GetAbilitySprite(const std::string& iconName) const;

private:
    const ItemAsset* Find(const std::string& itemId) const;
    Sprite Load(const std::string& name) const;
    std::string Say(const std::string& key) const;

    Platform::Engine& engine;
    std::shared_ptr<const ItemConfigCollection> cards;
};

}  // namespace Metagame
