#pragma once

#include <climits>
#include <map>
#include <optional>
#include <string>
#include <vector>

#include "model/cards/ItemTypes.h"
#include "platform/data/Fields.h"

// The names of the pictures, models and texts that belong to cards. Screens use these names to load the assets.
namespace Metagame {

struct SkinAsset;

// The assets that every card has. If a card has no special or large picture, its normal picture is used.
struct ItemAsset {
    std::string ItemId;
    std::string ItemNameKey;
    std::string ItemSpriteAssetName;
    std::optional<std::string> SpecialSprite, LargeSprite, BackgroundSprite;

    const std::string& ItemSpecialSpriteAssetName() const {
        return SpecialSprite ? *SpecialSprite : ItemSpriteAssetName;
    }
    const std::string& ItemLargeSpriteAssetName() const { return LargeSprite ? *LargeSprite : ItemSpriteAssetName; }
    std::string ItemBackgroundSpriteAssetName() const { return BackgroundSprite.value_or(""); }

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        visit("id", self.ItemId);
        visit("nameKey", self.ItemNameKey);
        visit("sprite", self.ItemSpriteAssetName);
        visit("specialSprite", self.SpecialSprite);
        visit("largeSprite", self.LargeSprite);
        visit("backgroundSprite", self.BackgroundSprite);
    }
};

struct CharacterItemAsset : ItemAsset {
    std::string FaceSpriteAssetName;
    std::string CharacterCardSpriteAssetName;
    std::string FullBodySpriteAssetName;
    std::string EndGameSpriteAssetName;  // shown after the player has won
    std::string DefeatSpriteAssetName;
    std::string PrefabAssetName;  // the 3D model
    std::string GameplayAnimatorName, MenuAnimatorName;
    std::string CharacterPlayStyleKey, CharacterShortDescriptionKey, CharacterLargerDescriptionKey;
    bool IsFemale = false;
    int32_t Age = 0;
    int32_t Order = 0;
    std::vector<std::string> Color;  // colours of a background gradient, from top to bottom

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        ItemAsset::Describe(self, visit);
        visit("faceSprite", self.FaceSpriteAssetName);
        visit("cardSprite", self.CharacterCardSpriteAssetName);
        visit("fullBodySprite", self.FullBodySpriteAssetName);
        visit("endGameSprite", self.EndGameSpriteAssetName);
        visit("defeatSprite", self.DefeatSpriteAssetName);
        visit("prefab", self.PrefabAssetName);
        visit("gameplayAnimator", self.GameplayAnimatorName);
        visit("menuAnimator", self.MenuAnimatorName);
        visit("playStyleKey", self.CharacterPlayStyleKey);
        visit("shortDescriptionKey", self.CharacterShortDescriptionKey);
        visit("largerDescriptionKey", self.CharacterLargerDescriptionKey);
        visit("isFemale", self.IsFemale);
        visit("age", self.Age);
        visit("order", self.Order);
        visit("color", self.Color);
    }
};

// A racket, a grip, shoes or a wristband, with its 3D model.
struct EquipmentItemAsset : ItemAsset {
    std::string MeshAssetName;

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        ItemAsset::Describe(self, visit);
        visit("mesh", self.MeshAssetName);
    }
};
struct RacquetItemAsset : EquipmentItemAsset {};
struct GripItemAsset : EquipmentItemAsset {};
struct ShoesItemAsset : EquipmentItemAsset {};
struct WristbandItemAsset : EquipmentItemAsset {
    std::string ArmbandTextureName;  // can be empty

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        EquipmentItemAsset::Describe(self, visit);
        visit("armbandTexture", self.ArmbandTextureName);
    }
};

struct StringsItemAsset : ItemAsset {
    std::string ItemDescriptionKey;
    std::string VfxAssetName;  // the visual effect on the racket
    std::string Color0, Color1;
    int32_t Order = 999;

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        ItemAsset::Describe(self, visit);
        visit("descriptionKey", self.ItemDescriptionKey);
        visit("vfx", self.VfxAssetName);
        visit("color0", self.Color0);
        visit("color1", self.Color1);
        visit("order", self.Order);
    }
};

// The assets of a character and its equipment. A pointer is null if that equipment is missing.
struct CharacterEquippedAssets {
    const CharacterItemAsset* Character = nullptr;
    const RacquetItemAsset* Racquet = nullptr;
    const GripItemAsset* Grip = nullptr;
    const ShoesItemAsset* Shoes = nullptr;
    const StringsItemAsset* Strings = nullptr;
    const WristbandItemAsset* Wristband = nullptr;
    const Metagame::SkinAsset* SkinAsset = nullptr;

    bool HasRacket() const { return Racquet != nullptr; }
    // HasSpecialRacket returns true if the skin's 3D model includes a racket. The next three functions return true if
    // the player's own wristband, armband or shoes are shown, because the skin's model doesn't include them.
    bool HasSpecialRacket() const;
    bool HasWristband() const;
    bool HasArmband() const;
    bool HasShoes() const;

    friend bool operator==(const CharacterEquippedAssets&, const CharacterEquippedAssets&) = default;
};

// The assets of all cards, with one list for each type. The functions that search a single list return the first asset
// if the ID is empty, and null if the ID is unknown.
class ItemAssetsCollection {
public:
    const std::vector<CharacterItemAsset>& GetCharacters() const { return characters; }
    const std::vector<ItemAsset>& GetDiets() const { return diets; }
    const std::vector<GripItemAsset>& GetGrips() const { return grips; }
    const std::vector<RacquetItemAsset>& GetRackets() const { return rackets; }
    const std::vector<ShoesItemAsset>& GetShoes() const { return shoes; }
    const std::vector<StringsItemAsset>& GetStrings() const { return strings; }
    const std::vector<ItemAsset>& GetWorkouts() const { return workouts; }
    const std::vector<WristbandItemAsset>& GetWristbands() const { return wristbands; }

    std::vector<const ItemAsset*> GetAllItems() const;
    const ItemAsset* GetItemAssetById(const std::string& itemId) const;

    const CharacterItemAsset* GetCharacterAssetById(const std::string& id) const { return Find(characters, id); }
    const GripItemAsset* GetGripAssetById(const std::string& id) const { return Find(grips, id); }
    const RacquetItemAsset* GetRacquetAssetById(const std::string& id) const { return Find(rackets, id); }
    const ShoesItemAsset* GetShoesAssetById(const std::string& id) const { return Find(shoes, id); }
    const StringsItemAsset* GetStringsAssetById(const std::string& id) const { return Find(strings, id); }
    const WristbandItemAsset* GetWristbandAssetById(const std::string& id) const { return Find(wristbands, id); }

    // Returns the default assets, which are used for cards of this type that have none of their own.
    const ItemAsset& FallbackOf(ItemType type) const;

    int32_t GetStringOrder(const std::string& stringId) const;
    // Returns the position of a racket string in the shop. It's the same as GetStringOrder, but the racket string that
    // new players start with comes last.
    int32_t GetStringOrderForPurchase(const std::string& stringId) const;

    // Returns the name of the picture for an attribute's icon, or the icon's own name if no picture is assigned to it.
    std::string GetAbilitySprite(const std::string& iconName) const;

    // Checks the assets after they have been loaded. Throws a DataError if there are no fallback assets for a type of
    // card, or if a list that Find searches is empty.
    void OnLoaded() const;

    FIELDS(characters, diets, workouts, grips, rackets, shoes, wristbands, strings, fallbacks, abilities)

private:
    template <class Asset>
    static const Asset* Find(const std::vector<Asset>& assets, const std::string& id) {
        if (id.empty()) return &assets.front();
        for (const Asset& asset : assets) {
            if (asset.ItemId == id) return &asset;
        }
        return nullptr;
    }

    std::vector<CharacterItemAsset> characters;
    std::vector<ItemAsset> diets, workouts;
    std::vector<GripItemAsset> grips;
    std::vector<RacquetItemAsset> rackets;
    std::vector<ShoesItemAsset> shoes;
    std::vector<WristbandItemAsset> wristbands;
    std::vector<StringsItemAsset> strings;
    std::vector<ItemAsset> fallbacks;  // one for each type, in the order of ItemType
    std::map<std::string, std::string> abilities;
};

}  // namespace Metagame
