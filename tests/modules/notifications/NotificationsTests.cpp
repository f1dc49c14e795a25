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
    const bool hasFinished = caches->TutorialCache.HasFinishedTutorial();
    if (hasFinished) {
        EXPECT_THAT(Tags(), ElementsAre("LEAGUE_ENDED"));
    } else {
        EXPECT_THAT(Tags(), ElementsAre("TUTORIAL_UNFINISHED_5", "TUTORIAL_UNFINISHED_60", "TUTORIAL_UNFINISHED_120",
                                        "TUTORIAL_UNFINISHED_3600"));
    }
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
