#pragma once

#include "core/config/RemoteConfigurationUtil.h"
#include "screens/UIViewControllerFactory.h"

namespace Marrowvale {

class UIMainHubViewController;

// The announcement in the remote configuration. Decides whether the hub shows it now, and opens its popup.
class UIInboxPopupEvent {
public:
    explicit UIInboxPopupEvent(UIViewControllerFactory& screens) : screens(screens) {}

    // Returns whether the announcement is due now. If checkForce is true, only a forced announcement counts, which
    // opens even next to another popup; otherwise only a normal one counts.
    bool ShouldShowMessage(bool checkForce) const;
    void Present(UIMainHubViewController& hub) const;

private:
    bool HasSeenMessage() const;
    void MarkSeen() const;
    // Returns the name under which the device remembers that the player has seen the announcement. A daily one has a
    // different name each day.
    std::string BuildEventId() const;
    std::string Message() const;
    const Utils::InboxPopupConfiguration& Configuration() const;

    UIViewControllerFactory& screens;
};

// Adds the announcement to the popups that can open automatically in the hub.
void AddInboxPopupSteps(UIViewControllerFactory& screens);

}  // namespace Marrowvale
