#pragma once

#include "match/scripted/ScriptedPhone.h"
#include "net/client/IGameplayClient.h"
#include "net/messages/MatchResultMessages.h"
#include "net/messages/SessionMessages.h"

namespace Server {

// A person with a phone: joins the match, is ready as soon as its world is there, and plays once it starts.
class TestClient {
public:
    // The matchmaking data is that of the match, as the server has it.
    TestClient(const Gameplay::MatchServices& services, const Metagame::ServerMatchmakingData& matchmaking,
               const std::string& name, std::unique_ptr<Gameplay::IGameplayClient> connection);

    void Join();
    // As if the network were gone, until he reconnects.
    void Disconnect() { connection->Disconnect(true); }
    void Reconnect() { connection->Reconnect(); }
    bool HasStarted() const {
        const auto* loop = phone.World().GameLoop();
        return loop && loop->Object().IsActive();
    }

    // His choice, when strings are offered before the match.
    std::string chosenString;

    std::vector<std::string> log;  // what the server said, beside states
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

// Over the loopback network.
std::unique_ptr<Gameplay::IGameplayClient> CreateNetworkClient(Platform::Engine& engine, const std::string& matchId,
                                                               uint16_t port, bool willSeeOffer = false);

}  // namespace Server
