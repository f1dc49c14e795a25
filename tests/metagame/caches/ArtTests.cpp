#include "model/cards/ItemAssets.h"
#include "model/cards/SkinAsset.h"
#include "model/matches/ArenaAssetsCollection.h"
#include "model/shop/CardRarityAssets.h"
#include "model/shop/Promotions.h"
#include "tests/metagame/caches/CachesTest.h"

namespace Metagame {
namespace {

template <class Asset>
Asset Load(const char* name) {
    return Platform::LoadDataAsset<Asset>(Platform::AssetsFolder() / "metagame/art" / name);
}

TEST_F(CachesTest, EverythingInTheConfigurationsHasArt) {
    const ConfigCollection& configs = *caches->Configs;
    const auto skins = Load<SkinAssetsCollection>("SkinAssets.json");
    for (const auto* skin : configs.SkinsConfig.GetAllCosmeticsList()) {
        EXPECT_NE(skins.GetSkinAssetById(skin->Id), nullptr) << skin->Id;
    }
    const auto items = Load<ItemAssetsCollection>("ItemAssets.json");
    for (const auto& [id, item] : configs.ItemsConfig.Items()) EXPECT_NE(items.GetItemAssetById(id), nullptr) << id;
    const auto arenas = Load<ArenaAssetsCollection>("ArenaAssets.json");
    for (const auto& tour : configs.TourConfig.GetTours()) {
        EXPECT_NE(arenas.GetTourAssetsById(tour.TourId), nullptr) << tour.TourId;
    }
    const auto promotions = Load<PromotionAssetsCollection>("PromotionAssets.json");
    EXPECT_EQ(promotions.GetPromotionAssetById("unheard of")->ID, "default");
    EXPECT_EQ(promotions.GetPromotionAssetById(configs.PlayerRechargePromotionConfig.AssetId())->ID, "recharge");
    const auto rarities = Load<CardRarityAssetsCollection>("CardRarityAssets.json");
    EXPECT_NE(rarities.GetCardRarityAsset(ItemRarity::Epic, 1)->sprite,
              rarities.GetCardRarityAsset(ItemRarity::Epic, 2)->sprite);
    EXPECT_EQ(rarities.GetCardRarityAsset(ItemRarity::Unknown, 1), nullptr);
}

}  // namespace
}  // namespace Metagame
