#pragma once

#include "net/client/IGameplayClient.h"
#include "net/transport/MessageHandlers.h"

namespace Gameplay {

// A fake client without a connection. Tests call its message handlers, as if the match server had sent the messages.
class SpokenClient final : public IGameplayClient {
public:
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
    void Send(const Net::AnyMessage&) override {}
    void Handle(const Net::MessageType& type, MessageCallback callback) override {
        callback ? handlers.Set(type, std::move(callback)) : handlers.Remove(type);
    }

    Net::MessageHandlers<> handlers;
};

}  // namespace Gameplay
