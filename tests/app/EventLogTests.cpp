#include <fstream>

#include "backend/storage/Script.h"
#include "core/reports/AnalyticsManager.h"
#include "core/reports/ReportFile.h"
#include "metagame/caches/CacheCollection.h"
#include "platform/data/JsonText.h"
#include "screens/shop/ShopTexts.h"
#include "screens/shop/wallet/UIGemsPromotionViewController.h"
#include "screens/shop/wallet/WalletScreens.h"
#include "tests/app/GameTest.h"

namespace App {
namespace {

using Marrowvale::AnalyticsManager;

class EventLogTest : public GameTest {
protected:
    EventLogTest() {
        AnalyticsManager::Instance(engine)->Init(std::make_shared<Marrowvale::ReportFile>(log));
        AnalyticsManager::Instance(engine)->FollowPlayer();
    }
    std::vector<std::string> Events() const {
        std::vector<std::string> events;
        std::ifstream file(log);
        for (std::string line; std::getline(file, line);) {
            EXPECT_THAT(line, testing::Not(testing::HasSubstr(R"("MatchId":null)"))) << "the event has no match id";
            EXPECT_THAT(line, testing::Not(testing::HasSubstr(R"("Quality":"")")))
                << "the event doesn't name the graphics quality";
            const auto report = Platform::Json::Parse(line).as_object();
            if (const auto* event = report.if_contains("event")) events.emplace_back(event->as_string());
        }
        return events;
    }

    const std::filesystem::path log = engine.application.dataPath / "events.log";
};

// Checks the analytics events of a player who starts the game, plays a match and buys gems.
TEST_F(EventLogTest, GameStartMatchAndPurchaseAreReported) {
    Open();
    ASSERT_TRUE(PassUntilInHub());
    Pass(2);
    Tap("PLAY");
    ASSERT_TRUE(PassUntilMatchHasEnded());
    Tap("continueButton");
    ASSERT_TRUE(PassUntilInHub());

    Marrowvale::NullWalletViewController wallet;
    Marrowvale::UI::ViewController& offer =
        game->Initializer()->Screens()->Create(Marrowvale::GemsPromotionRequest{12, "Test", wallet, {}});
    game->Initializer()->Wireframe().CurrentViewController()->PresentViewController(offer);
    Pass(1);
    const auto& purse = game->Initializer()->Caches()->PlayerCache;
    const int32_t gems = purse.HardCurrency();
    const auto& pack = *All<Marrowvale::UIGemsPromotionView>().at(0)->cell.at(1);
    const std::string promised = pack.labelPackQnt->GetText();
    Touch(*pack.cellButton);
    Pass(3);
    EXPECT_EQ(Marrowvale::GroupedNumber(purse.HardCurrency() - gems), promised);

    auto left = Events();
    for (const char* next :
         {"MarrowvaleMonitor_Startup", "MarrowvaleMonitor_MatchmakeSuccess", "MarrowvaleMonitor_GameLoad", "BuyItem"}) {
        const auto found = std::ranges::find(left, next);
        ASSERT_NE(found, left.end()) << "no " << next << " after the events before it";
        left.erase(left.begin(), found);
    }
}

// Starting a match must not send the analytics event EquippedNewCard. Rejoining a match must send it, because the
// player might have equipped another racket string in the meantime.
TEST_F(EventLogTest, EquippedRacketStringsAndOffersAreReported) {
    const auto count = [this](const char* event) { return std::ranges::count(Events(), event); };
    Open();
    ASSERT_TRUE(PassUntilInHub());
    Tap("PLAY");
    ASSERT_TRUE(PassUntilSeen("MatchView", 60));
    ASSERT_TRUE(PassUntilLoaded());
    EXPECT_EQ(count("EquippedNewCard"), 0);
    Restart();
    ASSERT_TRUE(PassUntilMatchHasEnded());
    EXPECT_EQ(count("EquippedNewCard"), 1);

    EXPECT_EQ(count("FreeStringsBannerShow"), 0);
    Backend::RunScript(engine.application.dataPath / "backend",
                       "UPDATE players SET softCurrency = 9000, inventory = json_set(inventory, '$.items.\"" +
                           std::string(Metagame::ItemConfigCollection::RookieStringId) + "\".quantity', 4)");
    Restart();
    ASSERT_TRUE(PassUntilInHub());
    ASSERT_TRUE(Sees("freeStringsButton")) << See();
    EXPECT_EQ(count("FreeStringsBannerShow"), 1);
}

TEST_F(EventLogTest, LeagueResultIsReported) {
    isAwaited = [](auto news) { return news == Marrowvale::UIMainHubTrigger::LeagueChange; };
    Open();
    ASSERT_TRUE(PassUntilInHub());
    Backend::RunScript(engine.application.dataPath / "backend",
                       "UPDATE seats SET validUntil = validUntil - 604800000, earnings = 120");
    Restart();
    ASSERT_TRUE(PassUntilInHub());
    ASSERT_TRUE(PassUntil([this] { return std::ranges::count(Events(), "ShowLeagueStanding") == 1; }, 10)) << See();
}

}  // namespace
}  // namespace App
