#pragma once

#include <optional>
#include <string>

#include "core/time/DateTime.h"
#include "platform/data/Fields.h"

namespace Marrowvale {

// A notification that the device shows while the game is closed.
struct GameNotification {
    std::string ChannelId;  // empty for the game's default channel
    std::string Message;
    std::string Title;
    std::string AnalyticsId;
    std::string NotificationIcon = "icon";
    bool ShouldAutoCancel = true;              // disappears when the player taps it
    std::optional<DateTime> FireUtcDate = {};  // if empty, the device chooses the time

    FIELDS(ChannelId, Message, Title, AnalyticsId, NotificationIcon, ShouldAutoCancel)
};

}  // namespace Marrowvale
