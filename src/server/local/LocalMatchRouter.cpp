#include "server/local/LocalMatchRouter.h"

#include "match/building/MatchBelongings.h"
#include "net/loopback/LocalGameClient.h"
#include "net/messages/InputMessage.h"

namespace Gameplay {

using Server::ConnectionId;

LocalMatchRouter::LocalMatchRouter(const MatchServices& services, const Marrowvale::ServerDefines& settings,
                                   const GameRemoteConfig& remoteConfig, Metagame::ServerMatchData match)
    : engine(services.engine),
      loopback(std::make_shared<LoopbackManager>(engine)),
      server(loopback, remoteConfig),
      session(std::make_shared<Server::MatchServer>(Server::SessionServices{services, settings, server},
                                                    std::move(match), 0, remoteConfig)) {
    On<Server::JoinMatchMessage>([this](ConnectionId sender, const Server::JoinMatchMessage& message) {
        session->AddConnection(message.AccessToken.value_or(""), sender, false);
    });
    On<Server::JoinSpectatorMessage>(
        [this](ConnectionId sender, const auto&) { session->AddSpectatorConnection(sender); });
    On<Server::PreparingMatchMessage>([this](ConnectionId sender, const auto&) { session->PreparingMatch(sender); });
    On<Server::ReadyForMatchMessage>(
        [this](ConnectionId sender, const auto&) { session->ReceivedReadyForMatch(sender); });
    On<InputMessage>(
        [this](ConnectionId sender, const InputMessage& message) { session->ReceivedInputs(message, sender); });
    On<Server::HealthCheckMessage>([this](ConnectionId sender, const Server::HealthCheckMessage& message) {
        server.SendMessage(message, sender);
    });
}

LocalMatchRouter::~LocalMatchRouter() {
    handlers.clear();
    // The match world is destroyed only at the end of the frame, and calls the session until then. So keep the session
    // alive as long as the world.
    if (session->World.GameLoop()) session->World.Belongings().session = session;
    session->Cleanup();
}

template <class Message, class Action>
void LocalMatchRouter::On(Action action) {
    handlers.push_back(server.RegisterHandler<Message>([action](ConnectionId sender, const Message& message) {
        action(sender, message);
        return Server::HandlerResult();
    }));
}

void LocalMatchRouter::AddBot(const Metagame::BotProfile& bot) {
    session->AddBot(bot.BotId, server.CreateBotConnection());
}

std::unique_ptr<IGameplayClient> LocalMatchRouter::CreateClient() const {
    return CreateLocalGameplayClient(engine, loopback);
}

}  // namespace Gameplay
