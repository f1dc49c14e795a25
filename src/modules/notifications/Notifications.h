#pragma once

#include <memory>
#include <vector>

#include "core/tasks/Singleton.h"
#include "modules/notifications/GameNotification.h"
#include "modules/notifications/ILocalNotifications.h"
#include "platform/data/Fields.h"

namespace Marrowvale {

// Settings from the remote configuration that turn different kinds of notifications on and off.
struct NotificationsConfig {
    bool Enable = true;
    bool PushEnable = true;
    bool LocalEnable = true;
    bool RetentionEnable = true;
    std::vector<GameNotification> RetentionNotifications;  // reminders, one of which is chosen at random for each day
    std::vector<int32_t> RetentionDays = {1, 2, 3, 4, 5, 6, 7, 8};

    FIELDS(Enable, PushEnable, LocalEnable, RetentionEnable, RetentionNotifications, RetentionDays)
};

// Schedules notifications that the device shows while the game is closed. Other classes register functions that provide
// these notifications.
class Notifications : public AutoCreateManager<Notifications> {
public:
    static constexpr const char* CHANNEL_ID = "game_channel";
    using List = std::vector<GameNotification>;
    using Scheduler = std::function<List()>;

    // Asks the player for permission to show notifications. Notifications can be scheduled only after the player has
    // answered.
    void Initialize(std::shared_ptr<ILocalNotifications> platform, const std::vector<NotificationChannel>& channels);
    bool Initialized() const { return initialized; }

    void RegisterLocalScheduler(Scheduler scheduler) { schedulers.push_back(std::move(scheduler)); }
    void ClearRegisteredLocalSchedulers() { schedulers.clear(); }
    // Replaces the reminders from the remote configuration with those that `messages` returns.
    void RegisterCustomRetentationMessages(Scheduler messages) { customRetentionMessages = std::move(messages); }

    void RescheduleNotificationsManually();
    void CancelAllLocalNotifications();
    void ScheduleNotifications();
    void ScheduleRetationNotifications();
    void ScheduleLocalNotification(const GameNotification& notification);

    // The next three functions throw std::logic_error if the player hasn't answered the request for permission yet.
    void CancelNotification(int32_t id) { Ready().Cancel(id); }
    void DismissNotification(int32_t id) { Ready().Dismiss(id); }
    std::optional<PlatformNotification> GetLastNotification() { return Ready().LastOpened(); }

    bool InForeground() const { return inForeground; }
    void OnPause(bool paused) override;

private:
    std::shared_ptr<const NotificationsConfig> Config() const;
    ILocalNotifications& Ready() const;

    std::shared_ptr<ILocalNotifications> platform;
    std::vector<Scheduler> schedulers;
    Scheduler customRetentionMessages;
    bool initialized = false;
    bool inForeground = true;
};

}  // namespace Marrowvale
