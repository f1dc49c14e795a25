#pragma once

#include <functional>

namespace Platform {
class NetworkReader;
}

namespace Gameplay {

class InputMessage;
struct ECSGameStateRemoteStateComponent;

// What a match world needs of its server: a place for its inputs, and the states that answer them.
class IMatchStateClient {
public:
    virtual ~IMatchStateClient() = default;

    // Lost while there is no connection.
    virtual void SendInputs(const InputMessage& message) = 0;

    // Each has one callback, and a new one takes the place of the old. The reader stands at the state's beginning and
    // is good for the call alone. When the callback throws, the connection is dropped and made anew.
    virtual void OnBallStateChange(std::function<void(Platform::NetworkReader&)> callback) = 0;
    virtual void OnPlayerStateChange(std::function<void(Platform::NetworkReader&)> callback) = 0;
    virtual void OnGameStateChange(std::function<void(const ECSGameStateRemoteStateComponent&)> callback) = 0;
};

}  // namespace Gameplay
