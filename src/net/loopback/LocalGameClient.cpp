#include "net/loopback/LocalGameClient.h"

#include "core/debug/DebugOptions.h"
#include "core/tasks/MainThreadDispatcher.h"
#include "net/client/GameplayClient.h"
#include "platform/scene/WhileAlive.h"

namespace Gameplay {

void LocalGameClient::Connect(const std::string&, uint16_t, std::function<void()> success, OnFailure) {
    loopback->Disconnect(connection);
    connection = loopback->Connect(handlers);
    Marrowvale::MainThreadDispatcher::DispatchAfter(
        engine, 0.0f, Platform::WhileAlive(this, [this, made = connection, success = std::move(success)] {
            if (connection == made && success) success();
        }));
}

void LocalGameClient::Disconnect() {
    loopback->Disconnect(connection);
    connection = Server::NoConnection;
    handlers.Clear();
}

void LocalGameClient::Send(const Net::AnyMessage& message) {
    if (connection != Server::NoConnection) loopback->SendFromConnection(connection, message);
}

std::unique_ptr<IGameplayClient> CreateLocalGameplayClient(Platform::Engine& engine,
                                                           std::shared_ptr<LoopbackManager> loopback) {
    auto transport = std::make_unique<LocalGameClient>(engine, std::move(loopback));
    auto client = std::make_unique<GameplayClient>(engine, "", "", uint16_t{0}, std::move(transport), false);
    DebugOptions::Current().SetupGameplayClient(client.get(), "", "", "");
    return client;
}

}  // namespace Gameplay
