#include "app/scenes/LocalMatchServer.h"

#include <utility>

#include "net/transport/KcpTransport.h"
#include "server/bots/ECSBotPreInputSystems.h"
#include "server/bullseye/BullseyeServerWorld.h"

namespace App {

LocalMatchServer::LocalMatchServer(const Gameplay::MatchServices& device, const Metagame::ConfigCollection& configs,
                                   const Gameplay::GameRemoteConfig& remoteConfig, std::optional<int32_t> matchSeed)
    : remoteConfig(remoteConfig),
      server(device.engine, this->remoteConfig),
      matchmaking(configs.BotsConfig, configs.ItemsConfig),
      uploader(device.engine.application.dataPath / "replays"),
      random(device.engine.random),
      router({.match = device,
              .settings = settings,
              .server = server,
              .remote = remote,
              .endHandlers = endHandlers,
              .serverScene = device.engine.scenes.Add("ServerScene"),
              .addSystems =
                  [this](Gameplay::MatchBelongings& belongings, Contexts& contexts, Gameplay::RowSystems& rows) {
                      Gameplay::AddBotSystems({contexts, belongings.assets->Config, belongings.remoteConfig, random},
                                              rows);
                  },
              .createBullseyeWorld =
                  [&device](const auto& remoteConfig, Server::BullseyeMatchServer& session, const auto& deck) {
                      return Server::CreateBullseyeServerMatch(device, remoteConfig, session, deck);
                  }}) {
    settings.matchSeed = matchSeed;
    remote.CreateMatchAction = [this](Server::MatchKind kind, const auto& match) {
        return router.ReceivedCreateMatch(kind, match);
    };
    Net::TransportSettings& transport = Net::KcpTransport::Instance(device.engine)->settings;
    transport.address = "127.0.0.1";
    transport.port = 0;  // uses any free port
    // Only the client should simulate the bad network. Otherwise, each message would be delayed twice. So turn the
    // simulation off while the server opens its connection.
    const Net::LinkConditions ofPlayer = std::exchange(transport.conditions, {});
    server.Initialize(settings.maxConns);
    transport.conditions = ofPlayer;
}

Server::GameMatch LocalMatchServer::WorldOf(const std::string& matchId) const {
    const auto* session = dynamic_cast<const Server::MatchServer*>(router.FindMatch(matchId));
    return session ? session->World : Server::GameMatch();
}

}  // namespace App
