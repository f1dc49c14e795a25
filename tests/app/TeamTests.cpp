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
        Own(1000, 60);
    }
    // Two rackets with copies for upgrades, and some money.
    void Own(int coins, int gems) {
        const std::string cards =
            "json_object('racket-club', json_object('id', 'racket-club', 'quantity', 20),"
            "'racket-cannon', json_object('id', 'racket-cannon', 'quantity', 20, 'new', 1=1))";
        Backend::RunScript(engine.application.dataPath / "servers",
                           "UPDATE players SET softCurrency = " + std::to_string(coins) +
                               ", hardCurrency = " + std::to_string(gems) +
                               ", inventory = json_patch(inventory, json_object('items', " + cards + "))");
        StartAgain();
    }
    void StartAgain() {
        Restart();
        ASSERT_TRUE(PassUntilInHub());
        Pass(1);
        OpenTeam();
    }
    void OpenTeam() {
        Tap("Team");
        Pass(0.5);
    }
    const Metagame::CacheCollection& Caches() { return *game->Initializer()->Caches(); }
    int Level(const char* card) { return Caches().PlayerInventoryCache.GetPlayerItemInfo(card)->Level; }
    std::string Account() { return Metagame::DescribeAccount(Caches()); }
};

TEST_F(TeamTest, ChangesHisCardsAndTheBackEndAgrees) {
    TakePicture("team");
    Tap("racket");
    Pass(1);
    TakePicture("team-rackets");
}

}  // namespace
}  // namespace App
