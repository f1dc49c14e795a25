#pragma once

#include <functional>

#include "net/client/IHealthcheckClient.h"
#include "platform/scene/Behaviour.h"
#include "platform/scene/SceneObject.h"

namespace Gameplay {

// Tells the player that his connection is bad: shows a popup when several health checks in a row were not answered in
// time, until an answer comes. Ends with its scene object.
class ConnectionMonitor final : public Platform::Behaviour {
public:
    struct Settings {
        float periodSeconds;                // from an answer to the next check
        float toleranceSeconds;             // how long an answer may take
        int connectionDroppedTriggerCount;  // late answers before the popup, 3 at least
    };

    // On an object of its own in the active scene. The popup is shown by whoever makes it, and is removed by destroying
    // its object. The client must outlive the monitor.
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
    double since = 0.0;  // the check that is out, or the last answer
    int connectionDroppedCount = 0;
    bool connectionDropped = false;
    Platform::Ref<Platform::SceneObject> popup;
};

}  // namespace Gameplay
