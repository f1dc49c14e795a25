#pragma once

#include <functional>

#include "net/messages/MessageType.h"

namespace Platform {
class NetworkReader;
}

namespace Gameplay {

class InputMessage;
struct ECSGameStateRemoteStateComponent;

// A player's line to the server of his match. All messages go through Send and Handle; the other operations are names
// for some of them. Of those, a match world needs a way out for its inputs, and the states that answer them.
class IMatchStateClient {
public:
    using MessageCallback = std::function<void(const void* message)>;

    virtual ~IMatchStateClient() = default;

    // Lost while there is no connection.
    virtual void Send(const Net::AnyMessage& message) = 0;
    // Each type of message has one callback: a new one takes the place of the old, and an empty one leaves none.
    virtual void Handle(const Net::MessageType& type, MessageCallback callback) = 0;
    // Drops the connection, after which the client joins again.
    virtual void ForceDisconnect(bool immediately) = 0;

    template <class T>
    void On(std::function<void(const T&)> callback) {
        Handle(Net::TypeOf<T>(),
               [callback = std::move(callback)](const void* message) { callback(*static_cast<const T*>(message)); });
    }
    template <class T>
    void RemoveHandler() {
        Handle(Net::TypeOf<T>(), {});
    }

    void SendInputs(const InputMessage& message) { Send(message); }

    // The reader stands at the state's beginning and is good for the call alone. When the callback throws, the
    // connection is dropped and made anew, which brings the whole state.
    void OnBallStateChange(std::function<void(Platform::NetworkReader&)> callback);
    void OnPlayerStateChange(std::function<void(Platform::NetworkReader&)> callback);
    void OnGameStateChange(std::function<void(const ECSGameStateRemoteStateComponent&)> callback) {
        On(std::move(callback));
    }

private:
    template <class Message>
    void OnState(const char* name, std::function<void(Platform::NetworkReader&)> callback);
};

}  // namespace Gameplay
