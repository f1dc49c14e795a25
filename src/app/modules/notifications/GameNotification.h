#pragma once

#include <optional>
#include <string>

#include "core/time/DateTime.h"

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

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        visit("ChannelId", self.ChannelId);
        visit("Message", self.Message);
        visit("Title", self.Title);
        visit("AnalyticsId", self.AnalyticsId);
        visit("NotificationIcon", self.NotificationIcon);
        visit("ShouldAutoCancel", self.ShouldAutoCancel);
    }
};

}  // namespace Marrowvale
