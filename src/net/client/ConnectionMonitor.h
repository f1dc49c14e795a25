#pragma once

#include <functional>

#include "net/client/IHealthcheckClient.h"
#include "platform/scene/Behaviour.h"
#include "platform/scene/SceneObject.h"

namespace Gameplay {

// Shows a popup if several health checks in a row weren't answered in time, and removes it when a response arrives.
// Ends with its scene object.
class ConnectionMonitor final : public Platform::Behaviour {
public:
    struct Settings {
        float periodSeconds;                // time from a response to the next check
        float toleranceSeconds;             // timeout for a response
        int connectionDroppedTriggerCount;  // timeouts until the popup is shown; at least 3
    };

    // Creates the monitor on its own object in the active scene. The callback must create and show the popup; the
    // monitor removes the popup by destroying its object. The client must outlive the monitor.
    static ConnectionMonitor& Create(Platform::Engine& engine, IHealthcheckClient& client,
                                     std::function<Platform::SceneObject&()> createBadConnectionPopup,
                                     const Settings& settings);

    ConnectionMonitor(IHealthcheckClient& client, std::function<Platform::SceneObject&()> createBadConnectionPopup,
                      const Settings& settings);

    void OnCreated() override;
    void OnFrame() override;
    void OnDestroyed() override { RemovePopup(); }

private:
    void SendHealthCheck();
    void OnAnswer();
    void OnConnectionDropped();
    void RemovePopup();
    double Now() const;

    IHealthcheckClient& client;
    const std::function<Platform::SceneObject&()> createBadConnectionPopup;
    const Settings settings;

    bool waitingForResponse = false;
    double since = 0.0;  // time of the pending check or of the last response
    int connectionDroppedCount = 0;
    bool connectionDropped = false;
    Platform::Ref<Platform::SceneObject> popup;
};

}  // namespace Gameplay
