#pragma once

#include <functional>

namespace Platform {
class NetworkReader;
}

namespace Gameplay {

class InputMessage;
struct ECSGameStateRemoteStateComponent;

class IGameplayClient {
public:
    virtual ~IGameplayClient() = default;
    virtual void SendInputs(const InputMessage& message) = 0;
    virtual void OnBallStateChange(std::function<void(Platform::NetworkReader&)> callback) = 0;
    virtual void OnPlayerStateChange(std::function<void(Platform::NetworkReader&)> callback) = 0;
    virtual void OnGameStateChange(std::function<void(const ECSGameStateRemoteStateComponent&)> callback) = 0;
};

}  // namespace Gameplay
