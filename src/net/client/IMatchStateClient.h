#pragma once

#include <functional>

#include "net/messages/MessageType.h"

namespace Platform {
class NetworkReader;
}

namespace Gameplay {

class InputMessage;
struct ECSGameStateRemoteStateComponent;

// A player's connection to the match server. All messages go through Send and Handle; the other functions are
// shortcuts. This class has only those that a match world needs: to send inputs, and to receive the states that result
// from them.
class IMatchStateClient {
public:
    using MessageCallback = std::function<void(const void* message)>;

    virtual ~IMatchStateClient() = default;

    // Drops the message if there is no connection.
    virtual void Send(const Net::AnyMessage& message) = 0;
    // Sets the callback for a type of message, replacing any previous one. An empty callback removes it.
    virtual void Handle(const Net::MessageType& type, MessageCallback callback) = 0;
    // Drops the connection. The client then joins the match again.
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

    // The reader is positioned at the start of the state and valid only during the call. If the callback throws, the
    // client reconnects, and the server then sends the whole state.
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
