/*
 * Passes notifications from the registered schedulers and from the retention settings to the
 * device's notification service. Initialize stores that service, registers the channels and asks
 * for permission. Until the permission callback runs, scheduling and cancelling do nothing, while
 * Ready throws. A reschedule cancels what exists, then runs the schedulers, then adds the
 * retention reminders, and both kinds end in ScheduleLocalNotification.
 */
#include "modules/notifications/Notifications.h"
#include "platform/data/Fields.h"

#include "core/logging/Logger.h"
#include "core/time/AppDateTime.h"
#include "core/util/Resources.h"
#include "modules/config/RemoteConfig.h"
#include "platform/scene/WhileAlive.h"

namespace Marrowvale {

namespace {

struct NotificationsData {
    NotificationsConfig Config;

    FIELDS(Config)
};

}  // namespace

std::shared_ptr<const NotificationsConfig> Notifications::Config() const {
    const auto shipped = Utils::LoadModuleData<NotificationsData>(GetEngine().application, "NotificationsData");
    return RemoteConfig::Instance(GetEngine())->Get("MarrowvaleNotifications", shipped.Config);
}

ILocalNotifications& Notifications::Ready() const {
    if (!initialized) throw std::logic_error("Must call Initialize() first.");
    return *platform;
}

void Notifications::Initialize(std::shared_ptr<ILocalNotifications> given,
                               const std::vector<NotificationChannel>& channels) {
    if (platform) throw std::logic_error("NotificationsManager already initialized.");
    // When notifications are switched off, `platform` stays null and `initialized` stays false, so
    // a later call may still initialize this object.
    if (!Config()->Enable) return;
    platform = std::move(given);
    for (const NotificationChannel& channel : channels) platform->RegisterChannel(channel);
    platform->RequestPermission(Platform::WhileAlive(this, [this] {
        // The callback receives no answer, so this only records that the request is over. It must
        // be set before the next call, which otherwise returns early.
        initialized = true;
        CancelAllLocalNotifications();
    }));
}

void Notifications::CancelAllLocalNotifications() {
    if (!initialized) return;
    platform->CancelAll();
    platform->DismissAll();
}

void Notifications::RescheduleNotificationsManually() {
    CancelAllLocalNotifications();
    ScheduleNotifications();
    ScheduleRetationNotifications();
}

void Notifications::ScheduleNotifications() {
    // Drops notifications that are past or due within three seconds. At 12:00:00, one for 12:00:03
    // is skipped and one for 12:00:04 is scheduled. One without a date passes.
    const DateTime soon = DeviceUtcNow() + std::chrono::seconds(3);
    for (const Scheduler& scheduler : schedulers) {
        for (const GameNotification& notification : scheduler()) {
            if (!notification.FireUtcDate || *notification.FireUtcDate > soon) ScheduleLocalNotification(notification);
        }
    }
}

void Notifications::ScheduleRetationNotifications() {
    const auto config = Config();
    if (!config->RetentionEnable) return;
    const List messages = customRetentionMessages ? customRetentionMessages() : config->RetentionNotifications;
    if (messages.empty()) return;
    // Both bounds are inclusive, hence the size minus one. The check for an empty list above keeps
    // this subtraction from wrapping around.
    std::uniform_int_distribution<size_t> any(0, messages.size() - 1);
    const DateTime now = AppDateTime::UtcNow(GetEngine());
    for (const int32_t days : config->RetentionDays) {
        // Works on a copy, because the same message can be drawn for several days, each with its
        // own date and tag. Day 3 gets "retention3" and fires 72 hours from now.
        GameNotification message = messages[any(GetEngine().random)];
        message.AnalyticsId = "retention" + std::to_string(days);
        message.FireUtcDate = now + std::chrono::days(days);
        ScheduleLocalNotification(message);
    }
}

void Notifications::ScheduleLocalNotification(const GameNotification& notification) {
    if (!initialized || !Config()->LocalEnable) return;
    // An empty channel falls back to CHANNEL_ID. The icon "star" becomes "notification_star".
    const PlatformNotification scheduled{.Title = notification.Title,
                                         .Body = notification.Message,
                                         .Group = notification.ChannelId.empty() ? CHANNEL_ID : notification.ChannelId,
                                         .SmallIcon = "notification_" + notification.NotificationIcon,
                                         .DeliveryTime = notification.FireUtcDate,
                                         .ShouldAutoCancel = notification.ShouldAutoCancel};
    const int32_t id = platform->Schedule(scheduled);
    Logger::LogInfo("Notification {0} fire {1} scheduled \"{2}\" ({3})", id,
                    scheduled.DeliveryTime ? FormatSortable(*scheduled.DeliveryTime) : "", scheduled.Title,
                    scheduled.Body);
}

void Notifications::OnPause(bool paused) {
    if (!initialized) return;
    inForeground = !paused;
    if (paused) platform->OnBackground();
}

}  // namespace Marrowvale
