#include "metagame/caches/CacheCollection.h"
#include "screens/cards/CardScreens.h"
#include "screens/cards/strings/UIConsumableInfoViewController.h"
#include "screens/shop/strings/UIShopConsumableViewController.h"
#include "tests/app/ServedGameTest.h"
#include "tests/backend/Assets.h"

namespace App {
namespace {

using namespace Marrowvale;

std::chrono::days& Tomorrow() {
    static std::chrono::days days{0};
    return days;
}

// Whoever runs the game has changed its files, and a new day begins while somebody plays.
class NewFilesTest : public ServedGameTest {
protected:
    explicit NewFilesTest(const Backend::Assets& assets = Assets())
        : ServedGameTest({.clock = [] { return DeviceUtcNow() + Tomorrow(); }, .assetsFolder = assets.folder.path}) {}

    static const Backend::Assets& Assets() {
        static const Backend::Assets assets;
        return assets;
    }
    void BeginDay() {
        Tomorrow() += std::chrono::days(7);  // with the same promotions
        game->Initializer()->Screens()->services.clients.CreateMetagameShopClient()->RefreshShop();
        Pass(3);
    }
};

TEST_F(NewFilesTest, AreSeenByWhoStays) {
    Enter(*this);
    ASSERT_TRUE(PassUntilInHub());
    Hub().GoTo(HubTab::Shop);
    Hub().PresentViewController(
        game->Initializer()->Screens()->Create(ConsumableInfoRequest{"string-spring", Hub().Wallet(), "Shop"}));
    Pass(1);
    ASSERT_EQ(All<UIConsumableInfoView>().size(), 1u);
    const size_t strings = All<UIShopConsumableViewCell>().size();

    Assets().Edit("Packs", "\"softCurrency\": 400", "\"softCurrency\": 450");
    Assets().Edit("Items", "\"string-spring\": {", R"("string-new": {
        "metagame": {"tour": "Tour1", "rarity": 1, "type": 7, "baseLevel": 1, "category": 13, "upgrades": []},
        "physics": [{"stamina": 1}], "skills": {"staminaBuff": {"multiplier": 1.1}}},
        "string-spring": {)");
    Assets().Edit("Packs", "\"strings-mirror\": {", R"("strings-new": {"type": "consumables", "packId": "strings-new",
        "name": "pack_strings_new_name", "buyInfo": {"softCurrency": 500, "hardCurrency": 50},
        "reward": {"items": {"string-new": 20}}}, "strings-mirror": {)");
    BeginDay();
    EXPECT_TRUE(All<UIConsumableInfoView>().empty()) << "it told another price";
    EXPECT_TRUE(Sees("Prices have changed.")) << See();
    const auto cells = All<UIShopConsumableViewCell>();
    ASSERT_EQ(cells.size(), strings + 1) << "another string is sold";
    for (const auto* cell : cells) {
        EXPECT_TRUE(cell->image->GetSprite());
        EXPECT_NE(cell->nameLabel->GetText(), "");
    }
    Look("new-string");
}

}  // namespace
}  // namespace App
