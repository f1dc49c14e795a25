#pragma once

#include "match/scripted/ScriptedPhone.h"
#include "net/client/IGameplayClient.h"
#include "net/messages/MatchResultMessages.h"
#include "net/messages/SessionMessages.h"

namespace Server {

// A simulated player on a phone. The player joins the match, reports that they are ready once the match world has been
// built, and plays when the match starts.
class TestClient {
public:
    // Requires the same matchmaking data as the server.
    TestClient(const Gameplay::MatchServices& services, const Metagame::ServerMatchmakingData& matchmaking,
               const std::string& name, std::unique_ptr<Gameplay::IGameplayClient> connection);

    void Join();
    // Cuts the connection, as if the network had failed. Call Reconnect to restore it.
    void Disconnect() { connection->Disconnect(true); }
    void Reconnect() { connection->Reconnect(); }
    bool HasStarted() const {
        const auto* loop = phone.World().GameLoop();
        return loop && loop->Object().IsActive();
    }

    // The racket string that the player chooses if the game offers racket strings before the match.
    std::string chosenString;

    std::vector<std::string> log;  // received messages, except game states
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
