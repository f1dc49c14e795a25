#include "net/server/GameServer.h"

#include <charconv>

#include "core/tasks/MainThreadDispatcher.h"
#include "net/messages/MatchResultMessages.h"
#include "net/messages/SessionMessages.h"
#include "platform/scene/WhileAlive.h"

namespace Server {

namespace {

// Bots get the ids -1, -2 and so on down to this one. After that, they get ids that earlier bots no longer use.
constexpr ConnectionId LastBotId = -5001;

}  // namespace

GameServer::GameServer(Platform::Engine& engine, const Gameplay::GameRemoteConfig& gameplayRemoteConfig,
                       IMetricsReporter* metrics)
    : engine(engine),
      gameplayRemoteConfig(gameplayRemoteConfig),
      metrics(metrics),
      server(engine),
      connects(server.onConnected.Add([this](ConnectionId client) { OnConnectedHandler(client); })),
      disconnects(server.onDisconnected.Add(
          [this](ConnectionId client, bool receivedAll) { OnDisconnectedHandler(client, receivedAll); })) {}

ConnectionId GameServer::CreateBotConnection() {
    do {
        const bool areAllTaken = bots.size() >= static_cast<size_t>(-LastBotId);
        lastBot = lastBot <= LastBotId && !areAllTaken ? -1 : lastBot - 1;
    } while (!bots.insert(lastBot).second);
    return lastBot;
}

void GameServer::Disconnect(ConnectionId connection) {
    if (bots.erase(connection) == 0) server.Disconnect(connection);
}

void GameServer::SendMessage(const Net::AnyMessage& message, std::span<const ConnectionId> connections) {
    server.Send(message, connections);
    for (const ConnectionId connection : connections) {
        if (bots.contains(connection)) SendToBot(message, connection);
    }
}

// Simulates how a bot reacts to this message, for example by replying. The reaction is handled later, never during this
// call.
void GameServer::SendToBot(const Net::AnyMessage& message, ConnectionId bot) {
    const bool isPrepare = message.As<PrepareMatchMessage>();
    if (!isPrepare && !message.As<MatchEndedMessage>() && !message.As<CancelMatchMessage>()) return;
    const auto answer = Platform::WhileAlive(this, [this, bot, isPrepare] {
        if (!bots.contains(bot)) return;
        if (isPrepare) {
            server.handlers.Call(bot, ReadyForMatchMessage());
        } else {
            bots.erase(bot);
            OnDisconnectedHandler(bot, true);
        }
    });
    Marrowvale::MainThreadDispatcher::DispatchAfter(engine, 0.0f, answer);
}

void GameServer::OnHandled(const HandlerResult& result) {
    if (!metrics) return;
    char status[12];
    const char* end = std::to_chars(status, std::end(status), result.status).ptr;
    const std::pair<std::string_view, std::string_view> tags[] = {
        {"messageType", "T"}, {"statusCode", {status, end}}, {"error", result.error}};
    metrics->ReportCount("tarnix_game_handlers", tags, 1.0);
}

}  // namespace Server
