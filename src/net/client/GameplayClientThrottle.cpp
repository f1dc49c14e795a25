#include "net/client/GameplayClientThrottle.h"

#include <utility>

#include "core/config/IRuntimeConfigurationUtil.h"
#include "net/client/ThrottleDelay.h"
#include "net/messages/SessionMessages.h"
#include "platform/scene/WhileAlive.h"

namespace Gameplay {

GameplayClientThrottle::GameplayClientThrottle(Platform::Engine& engine, std::unique_ptr<IGameplayClient> throttled,
                                               float latency, float variance)
    : engine(engine),
      client(std::move(throttled)),
      latency(latency),
      variance(variance),
      lastDeparture(engine.time.time),
      lastArrival(engine.time.time),
      reconnects(client->OnReconnectedHandler.Add([this] { OnReconnectedHandler(); })),
      failedReconnects(client->OnUnableToReconnectHandler.Add([this] { OnUnableToReconnectHandler(); })),
      connectErrors(client->OnConnectErrorHandler.Add([this] { OnConnectErrorHandler(); })) {}

void GameplayClientThrottle::Delay(double& last, double spacing, std::function<void()> call) {
    const float delay = ThrottleDelay(engine, last, spacing, latency, variance);
    const auto run = Platform::WhileAlive(this, [this, call = std::move(call)] {
        if (!isDisposed) call();
    });
    engine.tweens.Wait(delay, run);
}

void GameplayClientThrottle::FollowConnection() {
    errors = client->OnErrorHandler.Add([this] { OnErrorHandler(); });
    disconnects = client->OnDisconnectedHandler.Add([this] { OnDisconnectedHandler(); });
}

void GameplayClientThrottle::Connect(const std::string& accessToken, std::function<void()> beforeJoinMatch,
                                     OnPrepared success, OnFailure failure) {
    FollowConnection();
    Depart([=, this] { client->Connect(accessToken, beforeJoinMatch, success, failure); });
}

void GameplayClientThrottle::ConnectAsSpectator(std::function<void()> beforeJoinMatch, OnPrepared success,
                                                OnFailure failure) {
    FollowConnection();
    Depart([=, this] { client->ConnectAsSpectator(beforeJoinMatch, success, failure); });
}

void GameplayClientThrottle::Reconnect() {
    Depart([this] { client->Reconnect(); });
}

void GameplayClientThrottle::Disconnect(bool) {
    errors.End();
    disconnects.End();
    client->Disconnect(true);
}

void GameplayClientThrottle::ForceDisconnect(bool) { client->ForceDisconnect(true); }

void GameplayClientThrottle::Dispose() {
    isDisposed = true;
    client->Dispose();
}

void GameplayClientThrottle::StartLatencyMonitor(int32_t period, std::function<void(const Samples&)> onComplete) {
    client->StartLatencyMonitor(period, std::move(onComplete));
}
void GameplayClientThrottle::StopLatencyMonitor() { client->StopLatencyMonitor(); }

void GameplayClientThrottle::Send(const Net::AnyMessage& message) {
    if (message.As<Server::HealthCheckMessage>()) return client->Send(message);
    Depart([this, &type = message.type, copy = message.type.copy(message.value)] { client->Send({type, copy.get()}); });
}

void GameplayClientThrottle::Handle(const Net::MessageType& type, MessageCallback callback) {
    if (!callback) {
        handlers.Remove(type);
        return client->Handle(type, {});
    }
    // Don't delay the EquippedMessage itself. Set its callback with a delay instead.
    if (type == Net::TypeOf<Server::EquippedMessage>()) {
        return Depart([this, &type, callback = std::move(callback)] { client->Handle(type, callback); });
    }
    handlers.Set(type, std::move(callback));
    client->Handle(type, [this, &type](const void* message) {
        Arrive([this, &type, copy = type.copy(message)] { handlers.Call({type, copy.get()}); });
    });
}

void GameplayClientThrottle::ResetStateHandlers() {
    reconnects.End();
    failedReconnects.End();
    connectErrors.End();
    IGameplayClient::ResetStateHandlers();
}

std::unique_ptr<IGameplayClient> ThrottleIfEnabled(Platform::Engine& engine,
                                                   const IRuntimeConfigurationUtil& configuration,
                                                   std::unique_ptr<IGameplayClient> client) {
    if (!configuration.IsCustomThrottlingEnabled()) return client;
    return std::make_unique<GameplayClientThrottle>(engine, std::move(client), configuration.ThrottlingMean,
                                                    configuration.ThrottlingVariance);
}

}  // namespace Gameplay
