#include <gtest/gtest.h>

#include <boost/json.hpp>

#include "core/tasks/Singleton.h"
#include "model/cards/ItemConfigCollection.h"
#include "platform/data/JsonText.h"
#include "scene/art/ItemAssetsManager.h"
#include "scene/art/PeopleArt.h"
#include "stage/Stage.h"

using namespace Metagame;

namespace {

class ItemAssetsTest : public testing::Test {
protected:
    ItemAssetsTest() {
        Platform::Stage::Create(engine, {.display = Platform::StageSettings::Display::None});
        items = &ItemAssetsManager::Of(engine);
    }

    static std::string NameOf(const ItemAssetsManager::Sprite& sprite) { return sprite ? sprite->name : "none"; }

    Platform::Engine engine{std::make_unique<Platform::ManualClock>()};
    ItemAssetsManager* items;
};

// Fails if a card was added without its pictures and models.
TEST_F(ItemAssetsTest, AllReferencedPicturesAndModelsExist) {
    const auto& files = Platform::Stage::Of(engine)->assets;
    const auto expect = [&files](const std::string& owner, const std::string& name, const char* ending) {
        EXPECT_TRUE(files.Contains(name + ending)) << owner << " names " << name;
    };
    for (const ItemAsset* item : items->assets.GetAllItems()) {
        // Pictures of players are rendered after the game has been built, so they may not exist yet.
        if (!item->ItemSpriteAssetName.starts_with("players/")) expect(item->ItemId, item->ItemSpriteAssetName, ".png");
    }
    for (const auto& character : items->assets.GetCharacters()) {
        expect(character.ItemId, character.PrefabAssetName, ".model");
        expect(character.ItemId, character.MenuAnimatorName, ".json");
    }
    const auto expectModels = [&expect](const auto& equipment) {
        for (const auto& item : equipment) expect(item.ItemId, item.MeshAssetName, ".model");
    };
    expectModels(items->assets.GetRackets());
    expectModels(items->assets.GetGrips());
    expectModels(items->assets.GetShoes());
    expectModels(items->assets.GetWristbands());
    for (const auto& skin : items->skins.CosmeticAssets) expect(skin.ItemId, skin.SkinPrefabAssetName, ".model");
    for (const auto& strings : items->assets.GetStrings()) expect(strings.ItemId, strings.VfxAssetName, ".object");
}

TEST_F(ItemAssetsTest, CardWithoutArtGetsTheArtOfItsType) {
    EXPECT_EQ(items->GetItemName("racket-new"), "");
    EXPECT_FALSE(items->GetItemSprite("racket-new"));
    const auto cards = std::make_shared<ItemConfigCollection>();
    items->CompleteFor(cards);
    cards->UpdateConfig(Platform::Json::ParseDataFile(R"({"hash": "1", "content": {"racket-new": {
        "metagame": {"tour": "Tour1", "rarity": 0, "type": 1, "category": 3, "upgrades": []},
        "physics": [{"speed": 1}]}}})")
                            .as_object());
    EXPECT_EQ(items->GetItemName("racket-new"), "type_racket_string");
    EXPECT_EQ(NameOf(items->GetItemSprite("racket-new")), "racket");
    EXPECT_EQ(NameOf(items->GetItemSprite("character-bruno")), "players/bruno-figure")
        << "the picture must show the whole figure";
}

TEST_F(ItemAssetsTest, AvatarIsTheChosenPictureOrTheCharacter) {
    const auto look = items->GetVisualItemAssets({"character-bruno", "racket-club", "trainer-school"}, "");
    ASSERT_TRUE(look.Character && look.HasRacket());
    EXPECT_FALSE(look.HasShoes());
    const auto& people = Marrowvale::ServiceOf<Marrowvale::PeopleArt>(engine);
    EXPECT_EQ(NameOf(people.Avatar("Fox", look)), "faces/fox");
    for (const char* none : {"", "character-bruno", "https://elsewhere/me.png"}) {
        EXPECT_EQ(NameOf(people.Avatar(none, look)), "players/bruno-face") << none;
    }
    EXPECT_EQ(NameOf(people.Avatar("character-alma", look)), "players/alma-face")
        << "a player may choose a character they don't play with";
    EXPECT_EQ(NameOf(people.Avatar("character-alma")), "players/alma-face");
    EXPECT_EQ(NameOf(people.Avatar("nobody")), "faces/tiger");
}

TEST_F(ItemAssetsTest, RookieStringIsListedLastInTheShop) {
    const auto order = [this](const char* id) { return items->assets.GetStringOrderForPurchase(id); };
    EXPECT_LT(order("string-spring"), order("string-mirror"));
    EXPECT_LT(order("string-mirror"), order(ItemConfigCollection::RookieStringId));
    EXPECT_LT(items->assets.GetStringOrder(ItemConfigCollection::RookieStringId), order("string-spring"));
}

}  // namespace
