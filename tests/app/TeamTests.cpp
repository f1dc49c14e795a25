#include "backend/storage/Script.h"
#include "metagame/clients/probe/AccountText.h"
#include "tests/app/ServedGameTest.h"

namespace App {
namespace {

using Metagame::ItemType;

constexpr const char* Club = "racket-club";
constexpr const char* Cannon = "racket-cannon";

// Somebody who looks after his cards, on the hub's page of his team.
class TeamTest : public ServedGameTest {
protected:
    TeamTest() : ServedGameTest({}) {}

    void SetUp() override {
        Enter(*this);
        ASSERT_TRUE(PassUntilInHub());
        Pass(1);
    }
    // Two rackets with copies for upgrades, and some money.
    void Own(int coins, int gems) {
        Backend::RunScript(
            engine.application.dataPath / "servers",
            "UPDATE players SET softCurrency = " + std::to_string(coins) + ", hardCurrency = " + std::to_string(gems) +
                R"(, inventory = json_patch(inventory, '{"items": {
                    "racket-club": {"id": "racket-club", "quantity": 20, "level": 0},
                    "racket-cannon": {"id": "racket-cannon", "quantity": 20, "level": 0, "new": true}}}'))");
        StartAgain();
    }
    void StartAgain() {
        Restart();
        ASSERT_TRUE(PassUntilInHub());
        Pass(1);
    }
    void Press(std::initializer_list<const char*> elements) {
        for (const char* element : elements) {
            Tap(element);
            Pass(0.8);
        }
    }
    const Metagame::CacheCollection& Caches() { return *game->Initializer()->Caches(); }
    int Level(const char* card) { return Caches().PlayerInventoryCache.GetPlayerItemInfo(card)->Level; }
    int Power() {
        return Caches().PlayerInventoryCache.ActiveDeck().GetDeckPower(
            game->Initializer()->Screens()->services.attributes);
    }
    std::string Account() { return Metagame::DescribeAccount(Caches()); }
};

TEST_F(TeamTest, ChangesHisCardsAndTheBackEndAgrees) {
    ASSERT_NO_FATAL_FAILURE(Own(50, 60));
    Press({"Team"});
    TakePicture("team-1");
    EXPECT_TRUE(Sees("Team 1"));
    Press({"2"});
    EXPECT_TRUE(Sees("Team 2"));

    Press({"racket"});
    TakePicture("team-2-rackets");
    const int power = Power();
    Press({"Cannon", "equipButton"});
    EXPECT_EQ(Caches().PlayerInventoryCache.GetEquippedRacquet()->ItemId, Cannon);
    EXPECT_FALSE(Caches().PlayerInventoryCache.GetPlayerItemInfo(Cannon)->IsNew);

    // The first upgrade costs 20 coins, the next one 60, of which he lacks 30.
    Press({"Cannon", "upgradeButton"});
    EXPECT_EQ(Level(Cannon), 1);
    EXPECT_EQ(Caches().PlayerCache.SoftCurrency(), 30);
    TakePicture("team-3-upgrade");
    Pass(4);
    Press({"tap"});
    Press({"upgradeButton"});
    EXPECT_EQ(Level(Cannon), 1) << "he is asked first";
    TakePicture("team-4-gems");
    Press({"priceButton"});
    EXPECT_EQ(Level(Cannon), 2);
    EXPECT_EQ(Caches().PlayerCache.SoftCurrency(), 0);
    EXPECT_EQ(Caches().PlayerCache.HardCurrency(), 57);
    Pass(4);
    Press({"tap", "close", "back"});
    EXPECT_GT(Power(), power);
    EXPECT_TRUE(Sees("\n    " + std::to_string(Power()))) << See();

    Press({"changeDeckName", "confirmButton"});
    EXPECT_TRUE(Sees("[Team2]")) << See();
    TakePicture("team-5");

    const std::string account = Account();
    StartAgain();
    EXPECT_EQ(Account(), account);
    EXPECT_EQ(Caches().PlayerInventoryCache.ActiveDeck().Name, "Team2");
}

}  // namespace
}  // namespace App
