#pragma once

#include "ecs/generated/components/rules.h"
#include "net/client/IMatchStateClient.h"
#include "net/messages/InputMessage.h"
#include "net/transport/MessageHandlers.h"

namespace Gameplay {

// A fake connection from a client to a match server. Tests read the messages that the client has sent, and deliver
// messages to the client as the server would.
class FakeClient : public IMatchStateClient {
public:
    std::vector<InputMessage> sent;
    int drops = 0;  // how often the client has dropped the connection

    void Receive(const Net::AnyMessage& message) { handlers.Call(message); }

    void Send(const Net::AnyMessage& message) override { sent.push_back(*message.As<InputMessage>()); }
    void Handle(const Net::MessageType& type, MessageCallback callback) override {
        handlers.Set(type, std::move(callback));
    }
    void ForceDisconnect(bool) override { ++drops; }

private:
    Net::MessageHandlers<> handlers;
};

}  // namespace Gameplay
