#pragma once

#include "core/config/RemoteConfigurationUtil.h"
#include "screens/UIViewControllerFactory.h"

namespace Marrowvale {

class UIMainHubViewController;

// Decides whether the hub shows the announcement from the remote configuration now, and opens the announcement's popup.
class UIInboxPopupEvent {
public:
    explicit UIInboxPopupEvent(UIViewControllerFactory& screens) : screens(screens) {}

    // Returns whether to show the announcement now. If checkForce is true, returns true only for forced announcements,
    // which open even if another popup is due. Otherwise, returns true only for normal announcements.
    bool ShouldShowMessage(bool checkForce) const;
    void Present(UIMainHubViewController& hub) const;

private:
    bool HasSeenMessage() const;
    void MarkSeen() const;
    // Returns the key under which the device remembers that the player has seen the announcement. If it's repeated
    // daily, the key contains the date.
    std::string BuildEventId() const;
    std::string Message() const;
    const Utils::InboxPopupConfiguration& Configuration() const;

    UIViewControllerFactory& screens;
};

// Adds the announcement to the popups that can open automatically in the hub.
void AddInboxPopupSteps(UIViewControllerFactory& screens);

}  // namespace Marrowvale
