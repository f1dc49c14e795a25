#include "modules/notifications/NotificationsManager.h"
#include "tests/core/TestSettings.h"
#include "tests/metagame/caches/CachesTest.h"

using namespace Marrowvale;
using testing::ElementsAre;

namespace Metagame {
namespace {

class NotificationsTest : public CachesTest {
protected:
    NotificationsTest() {
        UseTestSettings();
        engine.application.dataPath = folder / "data";
        caches->UpdatePlayerCache(PlayerPayload());
    }
    // Returns the analytics ids of the notifications that would be scheduled now.
    std::vector<std::string> Tags() const {
        std::vector<std::string> tags;
        for (const GameNotification& notification :
             NotificationsManager(engine, *caches, texts).GetLocalNotifications()) {
            tags.push_back(notification.AnalyticsId);
        }
        return tags;
    }

    mutable Platform::Engine engine;
};

TEST_F(NotificationsTest, RemindsPlayersOfLeaguesAndTutorials) {
    EXPECT_THAT(Tags(), ElementsAre("LEAGUE_ENDED"));
    caches->UpdateTutorialCache(Json(R"({"gameplay_startup_tutorial": {"step": 1}})"));
    EXPECT_THAT(Tags(), ElementsAre("TUTORIAL_UNFINISHED_5", "TUTORIAL_UNFINISHED_60", "TUTORIAL_UNFINISHED_120",
                                    "TUTORIAL_UNFINISHED_3600"));
}

TEST_F(NotificationsTest, RemindsPlayersOfTournaments) {
    boost::json::object player = PlayerPayload();
    player["tours"] = {{"Tour2", {{"trophies", 200}, {"relocked", false}}}};
    caches->UpdatePlayerCache(player);
    const boost::json::object cup = ShippedConfigs::Read("Tournament", clock.ToDateTime());
    caches->TournamentCache.UpdateCache({{"nextTournament", cup}});
    EXPECT_THAT(Tags(), ElementsAre("LEAGUE_ENDED", "TOURNAMENT_ENROLL_ENDING"));

    const boost::json::object bracket{{"bracketId", "b1"}, {"players", {{{"rank", 1}, {"publicId", "ana"}}}}};
    const auto enter = [&](const boost::json::array& brackets) {
        caches->TournamentCache.UpdateCache(
            {{"signedTournament", {{"tournament", cup}, {"league", "junior"}, {"brackets", brackets}}}});
    };
    enter({bracket});
    EXPECT_THAT(Tags(), ElementsAre("LEAGUE_ENDED", "TOURNAMENT_ROUND_ENDING"));
    enter({bracket, bracket, bracket});
    clock.Pass(std::chrono::days(4));
    EXPECT_THAT(Tags(), ElementsAre("LEAGUE_ENDED", "TOURNAMENT_ROUND_ENDING", "TOURNAMENT_ROUND_RESULTS"));
}

TEST_F(NotificationsTest, AreScheduledOnlyWhileTheGameIsPaused) {
    const auto device = std::make_shared<ScheduledNotifications>();
    Notifications& notifications = *Notifications::Instance(engine);
    NotificationsManager manager(engine, *caches, texts);
    manager.OnApplicationPause(true);  // no effect before the notifications are initialized
    EXPECT_TRUE(device->scheduled.empty());

    notifications.Initialize(device,
                             {{.Id = Notifications::CHANNEL_ID, .Name = "Default Game Channel", .Description = ""}});
    notifications.RegisterLocalScheduler([] {
        GameNotification late;
        late.FireUtcDate = DeviceUtcNow() - std::chrono::hours(1);
        return Notifications::List{late};
    });
    notifications.ScheduleNotifications();
    EXPECT_TRUE(device->scheduled.empty()) << "a notification in the past must not be scheduled";

    manager.OnApplicationPause(true);
    // The game schedules a reminder for each of the next eight days, plus notifications about things that the player
    // might miss.
    EXPECT_EQ(device->scheduled.size(), 8 + Tags().size());
    for (const auto& [id, notification] : device->scheduled) EXPECT_EQ(notification.Group, "game_channel");
    manager.OnApplicationPause(false);
    EXPECT_TRUE(device->scheduled.empty());
}

}  // namespace
}  // namespace Metagame
