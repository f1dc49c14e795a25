#pragma once

#include "core/config/RemoteConfigurationUtil.h"
#include "screens/UIViewControllerFactory.h"

namespace Marrowvale {

class UIMainHubViewController;

// The announcement of the remote configuration: whether the hub shows it now, and the popup for it.
class UIInboxPopupEvent {
public:
    explicit UIInboxPopupEvent(UIViewControllerFactory& screens) : screens(screens) {}

    // Forced ones come up even beside another popup, and only then.
    bool ShouldShowMessage(bool checkForce) const;
    void Present(UIMainHubViewController& hub) const;

private:
    bool HasSeenMessage() const;
    void MarkSeen() const;
    // A daily one has a name for each day.
    std::string BuildEventId() const;
    std::string Message() const;
    const Utils::InboxPopupConfiguration& Configuration() const;

    UIViewControllerFactory& screens;
};

// It belongs to the steps of the hub's requests.
void AddInboxPopupSteps(UIViewControllerFactory& screens);

}  // namespace Marrowvale
