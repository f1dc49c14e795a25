#include <atomic>

#include "metagame/caches/CacheCollection.h"
#include "metagame/clients/ClientFactory.h"
#include "screens/cards/CardScreens.h"
#include "screens/cards/deck/UICardsView.h"
#include "screens/cards/strings/UIConsumableInfoViewController.h"
#include "screens/cards/widgets/UIItemCardView.h"
#include "screens/people/inbox/UIInboxViewController.h"
#include "screens/shop/strings/UIShopConsumableViewController.h"
#include "tests/app/DayOfWeek.h"
#include "tests/app/ServedGameTest.h"
#include "tests/backend/Assets.h"

namespace App {
namespace {

using namespace Marrowvale;

// Acts as the operator of the game, who edits the configuration files and moves the servers' clock.
struct Operator {
    static constexpr int Friday = 4;  // a day without discounts on racket strings and upgrades

    Backend::Assets assets;
    std::atomic<TimeSpan> lead = LeadToNoon(Friday);
};

// At the start of each test, the player is looking at the price of a racket string in the shop. The operator has
// already written a new price into the configuration files, but it only becomes valid on the next day.
class NewFilesTest : protected Operator, public ServedGameTest {
protected:
    NewFilesTest()
        : ServedGameTest(
              {.clock = [this] { return DeviceUtcNow() + lead.load(); }, .assetsFolder = assets.folder.path}) {}

    void SetUp() override {
        Enter(*this);
        ASSERT_TRUE(PassUntilInHub());
        coins = Coins();
        Hub().GoTo(HubTab::Shop);
        Hub().PresentViewController(
            game->Initializer()->Screens()->Create(ConsumableInfoRequest{"string-spring", Hub().Wallet(), "Shop"}));
        Pass(1);
        ASSERT_EQ(All<UIStringPackView>().size(), 1u);
        assets.Edit("Packs", "\"softCurrency\": 400", "\"softCurrency\": 450");
    }
    void BeginDay() { lead = lead.load() + std::chrono::days(7); }  // moves the clock to Friday of the next week
    void Press(const std::vector<const char*>& elements) {
        for (const char* element : elements) {
            Tap(element);
            Pass(0.8);
        }
    }
    // Touches one of the cards in the grid that shows all cards of one type.
    void TouchCard(size_t number) {
        std::vector<UIItemCardView*> cards;
        All<UICardsView>().at(0)->Object().CollectInChildren(cards);
        Touch(*cards.at(number));
        Pass(0.8);
    }
    int64_t Coins() const { return game->Initializer()->Caches()->PlayerCache.SoftCurrency(); }

    int64_t coins = 0;
};

// The operator changes some prices and adds two cards: a racket string in the shop, and a racket as a gift in the
// inbox.
TEST_F(NewFilesTest, NewPricesAndCardsReachARunningGame) {
    const size_t strings = All<UIShopConsumableViewCell>().size();
    assets.Edit("Packs", "\"strings-mirror\": {", R"("strings-new": {"type": "consumables", "packId": "strings-new",
        "name": "pack_strings_new_name", "buyInfo": {"softCurrency": 310, "hardCurrency": 31},
        "reward": {"items": {"string-new": 20}}}, "strings-mirror": {)");
    assets.Edit("Items", "{ \"quantity\": 2, \"softCost\": 20 }", "{ \"quantity\": 2, \"softCost\": 25 }");
    assets.Edit("Items", "\"racket-cannon\": {", R"(
        "racket-new": {"metagame": {"tour": "Tour1", "rarity": 0, "type": 1, "baseLevel": 1, "category": 11},
            "physics": [{"servePower": 0.05}, {"servePower": 0.1}]},
        "string-new": {"metagame": {"tour": "Tour1", "rarity": 1, "type": 7, "baseLevel": 1, "category": 13,
            "upgrades": []}, "physics": [{"stamina": 1}], "skills": {"staminaBuff": {"multiplier": 1.1}}},
        "racket-cannon": {)");
    assets.Edit("Rewards", "\"mails\": [",
                R"("mails": [{"id": "new", "message": "Try this!", "reward": {"items": {"racket-new": 5}}},)");
    BeginDay();
    game->Initializer()->Screens()->services.clients.CreateMetagameShopClient()->RefreshShop();
    ASSERT_TRUE(PassUntilSeen("Prices have changed.", 5));
    Pass(1);
    EXPECT_TRUE(All<UIConsumableInfoView>().empty()) << "the popup must close, because its price has changed";
    EXPECT_TRUE(Sees("[450]")) << See();
    const auto cells = All<UIShopConsumableViewCell>();
    ASSERT_EQ(cells.size(), strings + 1) << "the new string must be in the shop";
    for (const auto* cell : cells) {
        EXPECT_TRUE(cell->image->GetSprite());
        EXPECT_NE(cell->nameLabel->GetText(), "");
    }
    Press({"Strings", "310"});
    Look("new-string");
    Touch(*All<UIStringPackView>().at(0)->buy);
    Pass(2);
    EXPECT_EQ(Coins(), coins - 310);

    Press({"close"});
    Hub().GoTo(HubTab::Home);
    Pass(1);
    Press({"Mail"});
    ASSERT_TRUE(PassUntilSeen("Try this!", 5));
    Touch(*All<UIInboxViewCell>().at(0)->button);
    Pass(3);
    while (auto* presented = Hub().PresentedViewController()) presented->Close();
    Pass(1);
    Press({"Team", "racket"});
    TouchCard(1);
    Press({"equipButton"});
    TouchCard(1);
    Press({"upgradeButton"});
    EXPECT_EQ(Coins(), coins - 310 - 25);
    const auto& deck = game->Initializer()->Caches()->PlayerInventoryCache.ActiveDeck();
    EXPECT_EQ(deck.Item(Metagame::ItemType::Racket)->ItemId, "racket-new");
    Look("new-racket");
}

// The player taps the old price before the game has been told of the new one.
TEST_F(NewFilesTest, PurchaseAtAnOutdatedPriceIsRefused) {
    BeginDay();
    Touch(*All<UIStringPackView>().at(0)->buy);
    ASSERT_TRUE(PassUntilSeen("Prices have changed.", 30));
    EXPECT_EQ(Coins(), coins);
    Hub().GoTo(HubTab::Shop);
    Pass(1);
    EXPECT_TRUE(Sees("[450]")) << See();
}

}  // namespace
}  // namespace App
