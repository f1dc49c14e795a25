#include "net/client/GameplayClientThrottle.h"

#include <utility>

#include "ecs/generated/components/rules.h"
#include "net/client/ThrottleDelay.h"
#include "net/messages/BullseyeMessages.h"
#include "net/messages/InputMessage.h"
#include "net/messages/MatchResultMessages.h"
#include "net/messages/SessionMessages.h"
#include "net/messages/StateMessages.h"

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
    const auto run = [self = Platform::Ref<GameplayClientThrottle>(this), call = std::move(call)] {
        if (self && !self->isDisposed) call();
    };
    engine.tweens.Wait(delay, run);
}

template <class Message>
std::function<void(const Message&)> GameplayClientThrottle::Late(std::function<void(const Message&)> callback) {
    return [this, callback = std::move(callback)](const Message& message) {
        Arrive([callback, message] { callback(message); });
    };
}

std::function<void(Platform::NetworkReader&)> GameplayClientThrottle::Late(
    std::function<void(Platform::NetworkReader&)> callback) {
    return [this, callback = std::move(callback)](Platform::NetworkReader& reader) {
        Arrive([callback, state = std::vector<uint8_t>(reader.Unread().begin(), reader.Unread().end())] {
            Platform::NetworkReader late(state);
            callback(late);
        });
    };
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

void GameplayClientThrottle::Equipped(const Server::EquippingMessage& message) {
    Depart([this, message] { client->Equipped(message); });
}
void GameplayClientThrottle::SendReadyForMatch() {
    Depart([this] { client->SendReadyForMatch(); });
}
void GameplayClientThrottle::SendInputs(const InputMessage& message) {
    Depart([this, message] { client->SendInputs(message); });
}
void GameplayClientThrottle::SendGameplayFeaturesCheatMessage(const Server::GameplayFeaturesCheatMessage& message) {
    Depart([this, message] { client->SendGameplayFeaturesCheatMessage(message); });
}
void GameplayClientThrottle::SendHealthCheck() { client->SendHealthCheck(); }

void GameplayClientThrottle::OnHealthCheck(std::function<void()> response) {
    client->OnHealthCheck([this, response = std::move(response)] { Arrive(response); });
}
// Here the subscription itself is late, and not the answer.
void GameplayClientThrottle::OnEquipped(std::function<void(const Server::EquippedMessage&)> callback) {
    Depart([this, callback = std::move(callback)] { client->OnEquipped(callback); });
}
void GameplayClientThrottle::OnMatchStarted(std::function<void(const Server::StartMatchMessage&)> callback) {
    client->OnMatchStarted(Late(std::move(callback)));
}
void GameplayClientThrottle::OnMatchEnded(std::function<void(const Server::MatchEndedMessage&)> callback) {
    client->OnMatchEnded(Late(std::move(callback)));
}
void GameplayClientThrottle::OnReplayMatchEnded(std::function<void(const Server::ReplayMatchEndedMessage&)> callback) {
    client->OnReplayMatchEnded(Late(std::move(callback)));
}
void GameplayClientThrottle::OnMatchCancelled(std::function<void(const Server::CancelMatchMessage&)> callback) {
    client->OnMatchCancelled(Late(std::move(callback)));
}
void GameplayClientThrottle::OnEndMatch(std::function<void(const Server::BullseyeEndMatchMessage&)> callback) {
    client->OnEndMatch(Late(std::move(callback)));
}
void GameplayClientThrottle::OnJoinedMatch(std::function<void(const Server::JoinMatchMessage&)> callback) {
    client->OnJoinedMatch(Late(std::move(callback)));
}
void GameplayClientThrottle::OnLeftMatch(std::function<void(const Server::LeftMatchMessage&)> callback) {
    client->OnLeftMatch(Late(std::move(callback)));
}
void GameplayClientThrottle::OnBallStateChange(std::function<void(Platform::NetworkReader&)> callback) {
    client->OnBallStateChange(Late(std::move(callback)));
}
void GameplayClientThrottle::OnPlayerStateChange(std::function<void(Platform::NetworkReader&)> callback) {
    client->OnPlayerStateChange(Late(std::move(callback)));
}
void GameplayClientThrottle::OnGameStateChange(std::function<void(const ECSGameStateRemoteStateComponent&)> callback) {
    client->OnGameStateChange(Late(std::move(callback)));
}
void GameplayClientThrottle::OnGameStateChange(std::function<void(const Server::BullseyeGameStateMessage&)> callback) {
    client->OnGameStateChange(Late(std::move(callback)));
}
void GameplayClientThrottle::OnEmojiReceived(std::function<void(const ECSEmojiInputComponent&)> callback) {
    client->OnEmojiReceived(Late(std::move(callback)));
}
void GameplayClientThrottle::OnLatencyLevelReceived(std::function<void(const Server::LatencyLevelMessage&)> callback) {
    client->OnLatencyLevelReceived(Late(std::move(callback)));
}

void GameplayClientThrottle::ResetStateHandlers() {
    reconnects.End();
    failedReconnects.End();
    connectErrors.End();
    client->ResetStateHandlers();
}
void GameplayClientThrottle::ResetLeftMatchHandler() { client->ResetLeftMatchHandler(); }

}  // namespace Gameplay
