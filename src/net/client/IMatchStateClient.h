#pragma once

#include <functional>

#include "net/messages/MessageType.h"

namespace Platform {
class NetworkReader;
}

namespace Gameplay {

class InputMessage;
struct ECSGameStateRemoteStateComponent;

// The match world's connection to the match server. It sends inputs, and receives the resulting states.
class IMatchStateClient {
public:
    using MessageCallback = std::function<void(const void* message)>;

    virtual ~IMatchStateClient() = default;

    // Sends a message, or drops it if there is no connection.
    virtual void Send(const Net::AnyMessage& message) = 0;
    // Sets the callback for messages of this type, and replaces the previous one. If the callback is empty, these
    // messages are ignored.
    virtual void Handle(const Net::MessageType& type, MessageCallback callback) = 0;
    // Closes the connection as if it had been lost. The client then joins the match again.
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

    // The next two functions set the callback for new states of the ball and the players. The callback gets a reader
    // that is valid only during the call. If the callback throws, the client reconnects, and the match server sends the
    // complete state again.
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
