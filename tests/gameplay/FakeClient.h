#pragma once

#include "ecs/generated/components/rules.h"
#include "net/client/IMatchStateClient.h"
#include "net/messages/InputMessage.h"
#include "platform/wire/NetworkReader.h"

namespace Gameplay {

// A connection to a match server that the test plays.
class FakeClient : public IMatchStateClient {
public:
    std::vector<InputMessage> sent;
    std::function<void(Platform::NetworkReader&)> ballStates, playerStates;
    std::function<void(const ECSGameStateRemoteStateComponent&)> gameStates;

    void SendInputs(const InputMessage& message) override { sent.push_back(message); }
    void OnBallStateChange(std::function<void(Platform::NetworkReader&)> callback) override { ballStates = callback; }
    void OnPlayerStateChange(std::function<void(Platform::NetworkReader&)> callback) override {
        playerStates = callback;
    }
    void OnGameStateChange(std::function<void(const ECSGameStateRemoteStateComponent&)> callback) override {
        gameStates = callback;
    }
};

}  // namespace Gameplay
