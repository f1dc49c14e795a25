#include "tests/GameServer/TestClient.h"

#include "net/client/GameplayClient.h"
#include "net/client/NetworkGameClient.h"
#include "tests/gameplay/worlds/ScriptedPlayer.h"

namespace Server {

std::unique_ptr<Gameplay::IGameplayClient> CreateNetworkClient(Platform::Engine& engine, const std::string& matchId,
                                                               uint16_t port, bool willSeeOffer) {
    auto transport = std::make_unique<Gameplay::NetworkGameClient>(engine, Platform::CoroutineUtil(engine, "Routines"));
    return std::make_unique<Gameplay::GameplayClient>(engine, matchId, "127.0.0.1", port, std::move(transport), willSeeOffer);
}

TestClient::TestClient(const Gameplay::MatchServices& services, const Metagame::ServerMatchmakingData& matchmaking,
                       const std::string& name, std::unique_ptr<Gameplay::IGameplayClient> connection)
    : matches(services), matchmaking(matchmaking), name(name), connection(std::move(connection)) {}

TestClient::~TestClient() { world.Destroy(); }

void TestClient::Join() {
    connection->OnMatchCancelled([this](const CancelMatchMessage&) { log.push_back("cancelled"); });
    connection->OnLeftMatch([this](const LeftMatchMessage& left) { log.push_back(left.PublicId + " left"); });
    connection->OnJoinedMatch([this](const JoinMatchMessage&) { log.push_back("joined"); });
    connection->OnMatchEnded([this](const MatchEndedMessage& message) {
        log.push_back("ended");
        result = message;
    });
    connection->Connect(
        name + "-token", {}, [this](const PrepareMatchMessage& message) { OnPrepared(message); },
        [this](const GameplayErrorMessage& error) { log.push_back(error.Message); });
}

void TestClient::OnPrepared(const PrepareMatchMessage& message) {
    log.push_back("prepare");
    Metagame::MatchmakingData known;
    known.MatchId = matchmaking.MatchId;
    known.TourId = matchmaking.TourId;
    known.P1 = matchmaking.P1;
    known.P2 = matchmaking.P2;
    known.Points = matchmaking.Points;
    known.ServeType = matchmaking.ServeType;
    const Metagame::GameIdsByPlayer ids(message.GameIds.begin(), message.GameIds.end());
    world = matches.CreateClientMatch({}, Metagame::CreateMatchData(known, ids, message.Seed, message.StartDelay), *connection,
                                      name + "-id", waitTimer,
                                      [&](Gameplay::MatchBelongings& belongings, Contexts& contexts, Gameplay::RowSystems& rows) {
                                          rows.Add<Gameplay::Scripted::ECSPlayerInputSystems>(belongings.assets->Config,
                                                                                             contexts, ids.at(name + "-id"));
                                      })
                .match;
    connection->OnMatchStarted([this](const StartMatchMessage&) {
        log.push_back("start");
        world.Start();
    });
    if (isReadyAtOnce) connection->SendReadyForMatch();
}

}  // namespace Server
