#pragma once

#include "match/scripted/ScriptedPhone.h"
#include "net/client/IGameplayClient.h"
#include "net/messages/MatchResultMessages.h"
#include "net/messages/SessionMessages.h"

namespace Server {

// A simulated player with a phone, who joins the match, is ready as soon as the world has been built, and plays once
// the match starts.
class TestClient {
public:
    // The matchmaking data must be the same as on the server.
    TestClient(const Gameplay::MatchServices& services, const Metagame::ServerMatchmakingData& matchmaking,
               const std::string& name, std::unique_ptr<Gameplay::IGameplayClient> connection);

    void Join();
    // Cuts the connection, as if the network had failed, until Reconnect is called.
    void Disconnect() { connection->Disconnect(true); }
    void Reconnect() { connection->Reconnect(); }
    bool HasStarted() const {
        const auto* loop = phone.World().GameLoop();
        return loop && loop->Object().IsActive();
    }

    // The string that the player chooses if the game offers strings before the match.
    std::string chosenString;

    std::vector<std::string> log;  // messages from the server, except states
    MatchEndedMessage result;

    GameEntity& Player();

private:
    void OnPrepared(const PrepareMatchMessage& message);
    void BuildWorld(const Metagame::MatchData& match);

    const Gameplay::MatchServices& services;
    const Metagame::ServerMatchmakingData matchmaking;
    const std::string name;
    const std::unique_ptr<Gameplay::IGameplayClient> connection;

    Gameplay::ScriptedPhone phone;
};

// Creates a client that connects over the loopback network.
std::unique_ptr<Gameplay::IGameplayClient> CreateNetworkClient(Platform::Engine& engine, const std::string& matchId,
                                                               uint16_t port, bool willSeeOffer = false);

}  // namespace Server
