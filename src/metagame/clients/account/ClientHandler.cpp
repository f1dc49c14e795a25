#include "metagame/clients/account/ClientHandler.h"

#include <boost/json.hpp>
#include <cstdlib>

#include "core/config/IRuntimeConfigurationUtil.h"
#include "core/config/RemoteConfigurationUtil.h"
#include "core/device/PlayerProfile.h"
#include "platform/loop/Engine.h"
#include "platform/scene/WhileAlive.h"

namespace Metagame {

namespace {

constexpr float ReconnectionDelay = 1.0f;
// While a purchase, video or similar dialog is open, players may be away from the game this many seconds longer than
// usual. If they return even later, the connection is checked.
constexpr int64_t PatienceForAnswers = 10;
constexpr const char* LoadingKey = "background_reload";

}  // namespace

void ClientHandler::OnDisconnected(Client& client, const Error& error) {
    Disconnected(client, error);
    const auto reconnect = Platform::WhileAlive(this, [this, &client, reason = error.Error] {
        // Do nothing if another handler has replaced this one since the connection was lost.
        if (client.Handler().get() != this) return;
        services->analytics->AttemptToConnectToMetagame(reason);
        client.Reconnect();
    });
    services->engine.tweens.Wait(ReconnectionDelay, reconnect);
}

bool ClientHandler::IsAwaitingAnswer() const {
    return Marrowvale::ServiceOf<Marrowvale::VolatilePreferences>(services->engine).PreventBackgroundDisconnect();
}

void ClientHandler::OnAppPause(Client& client, bool paused) {
    if (!paused) return OnReturn(client);
    backgroundTimestamp = clock.Now();
    if (!IsAwaitingAnswer()) client.ForceDisconnect();
}

void ClientHandler::OnReturn(Client& client) {
    if (backgroundTimestamp == 0) return;
    const Utils::RemoteConfigurationUtil& settings = services->configuration.RemoteConfiguration();
    const int64_t timeAway = std::abs(clock.Now() - backgroundTimestamp);
    if (timeAway >= settings.MetagameForceDisconnectionThreshold) {
        if (settings.EnableRestartOnForceDisconnect) return program.restartGame(false);
        return client.ForceDisconnect();
    }
    if (timeAway >= settings.MetagameHealthcheckThreshold + (IsAwaitingAnswer() ? PatienceForAnswers : 0))
        CheckHealth(client);
}

void ClientHandler::CheckHealth(Client& client) {
    program.presentLoading(LoadingKey);
    const auto dismiss = [dismissLoading = program.dismissLoading] { dismissLoading(LoadingKey); };
    client.HealthCheck([dismiss](const auto&) { dismiss(); },
                       [dismiss, &client](const auto&, const auto&, const auto&) {
                           if (client.IsConnected()) client.ForceDisconnect();
                           dismiss();
                       });
}

}  // namespace Metagame
