#pragma once

#include <functional>

#include "net/client/IHealthcheckClient.h"
#include "platform/scene/Behaviour.h"
#include "platform/scene/SceneObject.h"

namespace Gameplay {

// Sends health checks, and shows a popup if several in a row weren't answered in time. Removes the popup when a
// response arrives. Stops when its scene object is destroyed.
class ConnectionMonitor final : public Platform::Behaviour {
public:
    struct Settings {
        float periodSeconds;                // time from a response to the next health check
        float toleranceSeconds;             // time to wait for a response
        int connectionDroppedTriggerCount;  // number of missed responses before the popup is shown; at least 3
    };

    // Creates the monitor on a new object in the active scene. The callback must show the popup and return its scene
    // object, which the monitor later destroys. `client` must outlive the monitor.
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
    double since = 0.0;  // when the last health check was sent or the last response arrived, whichever is later
    int connectionDroppedCount = 0;
    bool connectionDropped = false;
    Platform::Ref<Platform::SceneObject> popup;
};

}  // namespace Gameplay
