#pragma once

#include <optional>
#include <string>

#include "core/time/DateTime.h"
#include "platform/data/Fields.h"

namespace Marrowvale {

// What the device tells the player while the game is closed.
struct GameNotification {
    std::string ChannelId;  // empty: the game's common one
    std::string Message;
    std::string Title;
    std::string AnalyticsId;
    std::string NotificationIcon = "icon";
    bool ShouldAutoCancel = true;              // goes when it is tapped
    std::optional<DateTime> FireUtcDate = {};  // none: whenever the device likes

    FIELDS(ChannelId, Message, Title, AnalyticsId, NotificationIcon, ShouldAutoCancel)
};

}  // namespace Marrowvale
