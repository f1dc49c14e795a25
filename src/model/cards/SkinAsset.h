#pragma once

#include <algorithm>
#include <string>
#include <vector>

namespace Metagame {

// The names of the pictures and models that belong to a skin. Screens use these names to load the assets.
struct SkinAsset {
    std::string ItemId;  // the ID of the skin
    std::string ItemNameKey;
    std::string ItemSpriteAssetName;
    std::string ItemLargeSpriteAssetName;
    std::string SkinPrefabAssetName;
    std::string AssetBundleName;
    std::string ItemBackgroundSpriteAssetName;
    // The next four members are true if the skin's model includes this equipment. It then replaces the equipment from
    // the player's deck.
    bool OverridesShoes = false;
    bool OverridesWristband = false;
    bool OverridesArmband = false;
    bool OverridesRacket = false;
    std::string MenuAnimatorName;
    std::string EndGameSpriteAssetName;  // shown after the player has won
    std::string DefeatSpriteAssetName;
    std::string FaceSpriteAssetName;

    const std::string& ItemSpecialSpriteAssetName() const { return ItemSpriteAssetName; }

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        visit("skinId", self.ItemId);
        visit("nameKey", self.ItemNameKey);
        visit("sprite", self.ItemSpriteAssetName);
        visit("largeSprite", self.ItemLargeSpriteAssetName);
        visit("prefab", self.SkinPrefabAssetName);
        visit("bundle", self.AssetBundleName);
        visit("backgroundSprite", self.ItemBackgroundSpriteAssetName);
        visit("overridesShoes", self.OverridesShoes);
        visit("overridesWristband", self.OverridesWristband);
        visit("overridesArmband", self.OverridesArmband);
        visit("overridesRacket", self.OverridesRacket);
        visit("menuAnimator", self.MenuAnimatorName);
        visit("endGameSprite", self.EndGameSpriteAssetName);
        visit("defeatSprite", self.DefeatSpriteAssetName);
        visit("faceSprite", self.FaceSpriteAssetName);
    }
};

struct SkinAssetsCollection {
    std::vector<SkinAsset> CosmeticAssets;
    std::string CharacterLoaderPrefabAssetName;
    std::string OfferCharacterLoaderPrefabAssetName;
    std::string SpritesBundleName;
    std::string SpriteLoaderPrefabAssetName;

    const SkinAsset* GetSkinAssetById(const std::string& skinId) const {
        const auto found = std::ranges::find(CosmeticAssets, skinId, &SkinAsset::ItemId);
        return found == CosmeticAssets.end() ? nullptr : &*found;
    }
    // Returns the name of the skin's asset bundle, or an empty string if the skin is unknown.
    std::string GetSkinAssetBundleById(const std::string& skinId) const {
        const SkinAsset* asset = GetSkinAssetById(skinId);
        return asset ? asset->AssetBundleName : "";
    }
    std::vector<std::string> GetSkinsBundleName() const {
        std::vector<std::string> names;
        for (const SkinAsset& asset : CosmeticAssets) names.push_back(asset.AssetBundleName);
        return names;
    }

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        visit("cosmeticAssets", self.CosmeticAssets);
        visit("characterLoaderPrefab", self.CharacterLoaderPrefabAssetName);
        visit("offerCharacterLoaderPrefab", self.OfferCharacterLoaderPrefabAssetName);
        visit("spritesBundle", self.SpritesBundleName);
        visit("spriteLoaderPrefab", self.SpriteLoaderPrefabAssetName);
    }
};

}  // namespace Metagame
