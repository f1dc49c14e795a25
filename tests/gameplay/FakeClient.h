#pragma once

#include <string>

#include "ecs/generated/components/rules.h"
#include "net/client/IGameplayClient.h"
#include "net/messages/InputMessage.h"
#include "platform/wire/NetworkReader.h"

namespace Gameplay {

// A connection to a match server that the test plays. Only the messages of a running match pass.
class FakeClient : public IGameplayClient {
public:
    std::function<void(const InputMessage&)> send;
    std::function<void(Platform::NetworkReader&)> ballStates, playerStates;
    std::function<void(const ECSGameStateRemoteStateComponent&)> gameStates;

    void SendInputs(const InputMessage& message) override { send(message); }
    void OnBallStateChange(std::function<void(Platform::NetworkReader&)> callback) override { ballStates = callback; }
    void OnPlayerStateChange(std::function<void(Platform::NetworkReader&)> callback) override {
        playerStates = callback;
    }
    void OnGameStateChange(std::function<void(const ECSGameStateRemoteStateComponent&)> callback) override {
        gameStates = callback;
    }

    int32_t JoinMatchConnectionRetries() const override { return 0; }
    bool NeedRestart() const override { return false; }
    void Connect(const std::string&, std::function<void()>, OnPrepared, OnFailure) override {}
    void ConnectAsSpectator(std::function<void()>, OnPrepared, OnFailure) override {}
    void Reconnect() override {}
    void Disconnect(bool) override {}
    void ForceDisconnect(bool) override {}
    void Dispose() override {}
    void StartLatencyMonitor(int32_t, std::function<void(const Samples&)>) override {}
    void StopLatencyMonitor() override {}
    void OnHealthCheck(std::function<void()>) override {}
    void SendHealthCheck() override {}
    void Equipped(const Server::EquippingMessage&) override {}
    void SendReadyForMatch() override {}
    void SendGameplayFeaturesCheatMessage(const Server::GameplayFeaturesCheatMessage&) override {}
    void OnEquipped(std::function<void(const Server::EquippedMessage&)>) override {}
    void OnMatchStarted(std::function<void(const Server::StartMatchMessage&)>) override {}
    void OnMatchEnded(std::function<void(const Server::MatchEndedMessage&)>) override {}
    void OnReplayMatchEnded(std::function<void(const Server::ReplayMatchEndedMessage&)>) override {}
    void OnMatchCancelled(std::function<void(const Server::CancelMatchMessage&)>) override {}
    void OnEndMatch(std::function<void(const Server::BullseyeEndMatchMessage&)>) override {}
    void OnJoinedMatch(std::function<void(const Server::JoinMatchMessage&)>) override {}
    void OnLeftMatch(std::function<void(const Server::LeftMatchMessage&)>) override {}
    void OnGameStateChange(std::function<void(const Server::BullseyeGameStateMessage&)>) override {}
    void OnEmojiReceived(std::function<void(const ECSEmojiInputComponent&)>) override {}
    void OnLatencyLevelReceived(std::function<void(const Server::LatencyLevelMessage&)>) override {}
    void ResetStateHandlers() override {}
    void ResetLeftMatchHandler() override {}
};

}  // namespace Gameplay
