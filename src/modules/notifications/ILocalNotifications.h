#pragma once

#include <cstdint>
#include <functional>
#include <map>
#include <optional>
#include <string>

#include "core/time/DateTime.h"

namespace Marrowvale {

struct NotificationChannel {
    enum class Importance { None = 0, Low = 2, Default = 3, High = 4 };

    std::string Id;
    std::string Name;
    std::string Description;
    Importance Style = Importance::High;
    bool ShowsBadge = true;
    bool Lights = false;
    bool Vibrates = true;
    bool HighPriority = false;
    bool IsPublic = true;  // whether the lock screen shows it
};

// A notification in the format that the device's notification service requires.
struct PlatformNotification {
    std::string Title, Body, Group, SmallIcon;
    std::optional<DateTime> DeliveryTime = {};
    bool ShouldAutoCancel = true;
};

// The device's notification service.
class ILocalNotifications {
public:
    virtual ~ILocalNotifications() = default;
    virtual void RegisterChannel(const NotificationChannel& channel) = 0;
    // Asks the player for permission to show notifications. Calls onAnswer even if the player refuses.
    virtual void RequestPermission(std::function<void()> onAnswer) = 0;
    virtual int32_t Schedule(const PlatformNotification& notification) = 0;
    virtual void Cancel(int32_t id) = 0;
    virtual void Dismiss(int32_t id) = 0;
    virtual void CancelAll() = 0;
    virtual void DismissAll() = 0;
    // Returns the notification that the player tapped to open the game, if there is one.
    virtual std::optional<PlatformNotification> LastOpened() const { return std::nullopt; }
    virtual void OnBackground() {}
};

// Used on devices that can't show notifications. Only keeps a list of the scheduled notifications.
class ScheduledNotifications final : public ILocalNotifications {
public:
    void RegisterChannel(const NotificationChannel&) override {}
    void RequestPermission(std::function<void()> onAnswer) override { onAnswer(); }
    int32_t Schedule(const PlatformNotification& notification) override {
        scheduled[++lastId] = notification;
        return lastId;
    }
    void Cancel(int32_t id) override { scheduled.erase(id); }
    void Dismiss(int32_t) override {}
    void CancelAll() override { scheduled.clear(); }
    void DismissAll() override {}

    std::map<int32_t, PlatformNotification> scheduled;

private:
    int32_t lastId = 0;
};

}  // namespace Marrowvale
