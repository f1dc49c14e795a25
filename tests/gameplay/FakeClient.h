#pragma once

#include "ecs/generated/components/rules.h"
#include "net/client/IMatchStateClient.h"
#include "net/messages/InputMessage.h"
#include "net/transport/MessageHandlers.h"

namespace Gameplay {

// A connection to a match server that the test plays.
class FakeClient : public IMatchStateClient {
public:
    std::vector<InputMessage> sent;
    int drops = 0;  // asked for by the client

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
