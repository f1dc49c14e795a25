#include "tests/server/TestClient.h"

#include "net/client/GameplayClient.h"
#include "net/client/NetworkGameClient.h"

namespace Server {

std::unique_ptr<Gameplay::IGameplayClient> CreateNetworkClient(Platform::Engine& engine, const std::string& matchId,
                                                               uint16_t port, bool willSeeOffer) {
    auto transport = std::make_unique<Gameplay::NetworkGameClient>(engine);
    return std::make_unique<Gameplay::GameplayClient>(engine, matchId, "127.0.0.1", port, std::move(transport),
                                                      willSeeOffer);
}

TestClient::TestClient(const Gameplay::MatchServices& services, const Metagame::ServerMatchmakingData& matchmaking,
                       const std::string& name, std::unique_ptr<Gameplay::IGameplayClient> connection)
    : services(services),
      matchmaking(matchmaking),
      name(name),
      connection(std::move(connection)),
      phone(services, name + "-id", name.front(), *this->connection) {}

void TestClient::Join() {
    connection->OnMatchCancelled([this](const CancelMatchMessage&) { log.push_back("cancelled"); });
    connection->OnLeftMatch([this](const LeftMatchMessage& left) { log.push_back(left.PublicId + " left"); });
    connection->OnJoinedMatch([this](const JoinMatchMessage&) { log.push_back("joined"); });
    connection->OnMatchEnded([this](const MatchEndedMessage& message) {
        log.push_back("ended");
        result = message;
    });
    connection->OnMatchStarted([this](const StartMatchMessage&) {
        log.push_back("start");
        phone.Start();
    });
    connection->Connect(
        name + "-token", {}, [this](const PrepareMatchMessage& message) { OnPrepared(message); },
        [this](const GameplayErrorMessage& error) { log.push_back(error.Message); });
}

void TestClient::OnPrepared(const PrepareMatchMessage& message) {
    log.push_back("prepare");
    const Metagame::GameIdsByPlayer ids(message.GameIds.begin(), message.GameIds.end());
    Metagame::MatchData match =
        Metagame::CreateServerMatchData(matchmaking, ids, message.Seed, message.StartDelay, "eu").MatchData();
    if (message.StartDelay == 0) return BuildWorld(match);

    connection->OnEquipped([this, match](const EquippedMessage& equipped) mutable {
        log.push_back("equipped");
        const auto& strings = equipped.PlayerItemIds;
        const auto& packs = equipped.PlayerPackIds;
        match.UpdateMatchdata({strings.begin(), strings.end()}, {packs.begin(), packs.end()}, services.items);
        BuildWorld(match);
    });
    if (!chosenString.empty()) {
        connection->Equipped({match.MatchId, name + "-token", ids.at(name + "-id"), chosenString, ""});
    }
}

void TestClient::BuildWorld(const Metagame::MatchData& match) {
    phone.BuildWorld(match);
    connection->SendReadyForMatch();
}

GameEntity& TestClient::Player() {
    return *phone.World().Contexts().game().GetGroup(GameMatcher::ECSLocalPlayer).SingleEntity();
}

}  // namespace Server
