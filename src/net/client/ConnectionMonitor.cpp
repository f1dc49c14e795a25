/*
 * Watches a connection by sending health checks from the frame loop and timing the responses. One
 * time stamp, `since`, measures either the pause before the next check or the wait for a response,
 * and `waitingForResponse` tells which. A missed response raises a counter and sends a new check
 * at once, and a response resets everything.
 */
#include "net/client/ConnectionMonitor.h"

#include <algorithm>
#include <utility>

#include "platform/loop/Engine.h"
#include "platform/scene/WhileAlive.h"

namespace Gameplay {

// Lower limit for the configured trigger count: a setting of 1 still needs three misses, while 5
// needs five.
constexpr int LeastTriggerCount = 3;

ConnectionMonitor& ConnectionMonitor::Create(Platform::Engine& engine, IHealthcheckClient& client,
                                             std::function<Platform::SceneObject&()> createBadConnectionPopup,
                                             const Settings& settings) {
    return engine.scenes.Create("ConnectionMonitor")
        .Add<ConnectionMonitor>(client, std::move(createBadConnectionPopup), settings);
}

ConnectionMonitor::ConnectionMonitor(IHealthcheckClient& client,
                                     std::function<Platform::SceneObject&()> createBadConnectionPopup,
                                     const Settings& settings)
    : client(client), createBadConnectionPopup(std::move(createBadConnectionPopup)), settings(settings) {}

void ConnectionMonitor::OnCreated() {
    // Without this, the first period would be measured from time 0 instead of from the creation of
    // the monitor.
    since = Now();
    client.OnHealthCheck(Platform::WhileAlive(this, [this] { OnAnswer(); }));
}

void ConnectionMonitor::OnFrame() {
    const double passed = Now() - since;
    // With a period of 5 seconds, a tolerance of 2 and a trigger count of 3, the first check is
    // sent just after 5 seconds, misses are counted just after 7, 9 and 11, and the last one shows
    // the popup.
    if (waitingForResponse && passed > settings.toleranceSeconds) {
        OnConnectionDropped();
    } else if (!waitingForResponse && passed > settings.periodSeconds) {
        SendHealthCheck();
    }
}

void ConnectionMonitor::SendHealthCheck() {
    since = Now();
    waitingForResponse = true;
    client.SendHealthCheck();
}

// Accepts every response, even a late one to an earlier health check, because any response shows that the connection
// works.
void ConnectionMonitor::OnAnswer() {
    since = Now();
    waitingForResponse = false;
    connectionDroppedCount = 0;
    if (std::exchange(connectionDropped, false)) RemovePopup();
}

void ConnectionMonitor::OnConnectionDropped() {
    ++connectionDroppedCount;
    // `connectionDropped` keeps further misses from creating another popup until a response
    // arrives.
    if (!connectionDropped &&
        connectionDroppedCount >= std::max(settings.connectionDroppedTriggerCount, LeastTriggerCount)) {
        connectionDropped = true;
        if (!popup) popup = &createBadConnectionPopup();
    }
    // Checks go on while the popup is shown, because only a response removes it during play.
    SendHealthCheck();
}

void ConnectionMonitor::RemovePopup() {
    if (popup) popup->Destroy();
    popup = nullptr;
}

// Returns the engine's time instead of the device's, which the player could change at any moment.
double ConnectionMonitor::Now() const { return GetEngine().time.unscaledTime; }

}  // namespace Gameplay
