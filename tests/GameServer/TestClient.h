#pragma once

#include "gameplay/simulation/receive/NullReceivePositionWaitTimerUtil.h"
#include "match/building/MatchManager.h"
#include "net/client/IGameplayClient.h"
#include "net/messages/MatchResultMessages.h"
#include "net/messages/SessionMessages.h"

namespace Server {

// A player's phone: joins the match, builds its world, reports ready and plays by itself once the match starts.
class TestClient {
public:
    // The matchmaking data is that of the match, as the server has it.
    TestClient(const Gameplay::MatchServices& services, const Metagame::ServerMatchmakingData& matchmaking,
               const std::string& name, std::unique_ptr<Gameplay::IGameplayClient> connection);
    ~TestClient();

    void Join();
    // As if the network were gone, for as long as it takes.
    void Disconnect() { connection->Disconnect(true); }

    bool isReadyAtOnce = true;
    std::vector<std::string> log;  // what the server said, beside states
    Server::MatchEndedMessage result;

    bool HasStarted() const { return world.GameLoop() && world.GameLoop()->Object().IsActive(); }
    Gameplay::IGameplayClient& Connection() { return *connection; }

private:
    void OnPrepared(const PrepareMatchMessage& message);

    const Gameplay::MatchManager matches;
    const Metagame::ServerMatchmakingData matchmaking;
    const std::string name;
    const std::unique_ptr<Gameplay::IGameplayClient> connection;
    Utils::NullReceivePositionWaitTimerUtil waitTimer;
    GameMatch world;
};

// Over the loopback network.
std::unique_ptr<Gameplay::IGameplayClient> CreateNetworkClient(Platform::Engine& engine, const std::string& matchId,
                                                               uint16_t port, bool willSeeOffer = false);

}  // namespace Server
