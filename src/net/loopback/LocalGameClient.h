#pragma once

#include <memory>

#include "net/client/IGameClient.h"
#include "net/client/IGameplayClient.h"
#include "net/loopback/LoopbackManager.h"
#include "platform/scene/Ref.h"

namespace Gameplay {

// Connects a player to a match server in the same process. Connecting never fails. Disconnecting also removes all
// message handlers.
class LocalGameClient final : public IGameClient, public Platform::Tracked {
public:
    LocalGameClient(Platform::Engine& engine, std::shared_ptr<LoopbackManager> loopback)
        : engine(engine), loopback(std::move(loopback)) {}
    ~LocalGameClient() override { Disconnect(); }

    void Connect(const std::string& host, uint16_t port, std::function<void()> success, OnFailure failure) override;
    void Disconnect() override;
    void Dispose() override { Disconnect(); }
    void Send(const Net::AnyMessage& message) override;
    Net::MessageHandlers<>& Handlers() override { return handlers; }
    // The next two functions do nothing, because there is no latency within a process.
    void StartLatencyMonitor(int32_t period, std::function<void(const Samples&)> onComplete) override {}
    void StopLatencyMonitor() override {}

private:
    Platform::Engine& engine;
    const std::shared_ptr<LoopbackManager> loopback;
    Net::MessageHandlers<> handlers;
    Server::ConnectionId connection = Server::NoConnection;
};

std::unique_ptr<IGameplayClient> CreateLocalGameplayClient(Platform::Engine& engine,
                                                           std::shared_ptr<LoopbackManager> loopback);

}  // namespace Gameplay
