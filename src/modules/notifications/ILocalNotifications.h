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
    bool IsPublic = true;  // shown on the lock screen
};

// A notification in the form that the device's service expects.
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
    // Calls onAnswer whether the player agrees or not.
    virtual void RequestPermission(std::function<void()> onAnswer) = 0;
    virtual int32_t Schedule(const PlatformNotification& notification) = 0;
    virtual void Cancel(int32_t id) = 0;
    virtual void Dismiss(int32_t id) = 0;
    virtual void CancelAll() = 0;
    virtual void DismissAll() = 0;
    // Returns the notification that the player opened the game with, if any.
    virtual std::optional<PlatformNotification> LastOpened() const { return std::nullopt; }
    virtual void OnBackground() {}
};

// For devices without notifications. Only keeps a list of what has been scheduled.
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
