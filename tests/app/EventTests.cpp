#include "app/home/HomeServers.h"
#include "ecs/generated/components/bullseye.h"
#include "tests/app/GameTest.h"
#include "ui/screens/bullseye/UIBullseyeMatchViewController.h"

namespace App {
namespace {

using namespace Marrowvale;
using testing::HasSubstr;

// From Thursday noon of this week on, when the target event is open.
DateTime OnThursday() {
    using namespace std::chrono;
    static const auto lead = [] {
        const auto now = DeviceUtcNow();
        const auto today = floor<days>(now);
        return today - (weekday(today) - Monday) + days(3) + hours(12) - now;
    }();
    return DeviceUtcNow() + duration_cast<DateTime::duration>(lead);
}

// What is on in the hub beside the tours.
class EventTest : public GameTest {
protected:
    EventTest() {
        meanwhile = [this] {
            servers.Pass(1.0 / 60.0);
            // Servers do not wait for ever for those whose files take longer than the clock of a test.
            if (isLoading) std::this_thread::sleep_for(std::chrono::milliseconds(10));
        };
    }

    HomeServers servers{
        {.matchSeed = 5, .privateFolder = engine.application.dataPath / "servers", .clock = OnThursday}};
};

TEST_F(EventTest, LeadsFromTheHubToTheTargetsAndBackWithAPrize) {
    Open({.seed = 5, .servers = &servers, .knowsHowToPlay = true});
    ASSERT_TRUE(PassUntilSeen("[PLAY]", 60));
    ASSERT_TRUE(PassUntilLoaded());
    Tap("Events");
    ASSERT_TRUE(PassUntilSeen(" left", 10));
    Pass(2);
    TakePicture("event-1-page");
    Tap("Bullseye");
    ASSERT_TRUE(PassUntilSeen("Tickets: 3", 10));
    Pass(1);
    TakePicture("event-2-prizes");
    Tap("PLAY");
    ASSERT_TRUE(PassUntilSeen("BullseyeHUDView", 60));
    ASSERT_TRUE(PassUntilLoaded());
    isLoading = false;
    ASSERT_TRUE(PassUntilSeen("Round 2", 60));
    Pass(3);
    TakePicture("event-3-game");
    // Whoever loses the server is back soon, and the game goes on.
    const auto& court = dynamic_cast<UIBullseyeMatchViewController&>(*game->Initializer()->Wireframe().CurrentViewController());
    const auto& connections = court.World().Contexts().game().GetGroup(GameMatcher::ECSBullseyeClient);
    connections.SingleEntity()->eCSBullseyeClient().Value->ForceDisconnect(true);
    ASSERT_TRUE(PassUntilSeen("[COLLECT]", 300));
    Pass(2);
    TakePicture("event-4-end");
    const auto& player = game->Initializer()->Caches()->PlayerCache;
    const int64_t coins = player.SoftCurrency(), gems = player.HardCurrency();
    isLoading = true;
    Tap("COLLECT");
    ASSERT_TRUE(PassUntilSeen("MainHubView", 60));
    ASSERT_TRUE(PassUntilLoaded());
    EXPECT_GT(player.SoftCurrency() + player.HardCurrency(), coins + gems);
    EXPECT_THAT(See(), HasSubstr("Bullseye"));
    Pass(2);
    TakePicture("event-5-hub");
}

}  // namespace
}  // namespace App
