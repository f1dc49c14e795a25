#pragma once

#include "gameplay/simulation/gestures/GestureRecognizerController.h"
#include "gameplay/simulation/inputs/Hosting.h"
#include "gameplay/simulation/receive/NullReceivePositionWaitTimerUtil.h"
#include "gameplay/worlds/scripted/BaselineCamera.h"
#include "gameplay/worlds/scripted/ScriptedSwiper.h"
#include "match/building/MatchManager.h"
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
    ~TestClient();

    void Join();
    // As if the network were gone, until he reconnects.
    void Disconnect() { connection->Disconnect(true); }
    void Reconnect() { connection->Reconnect(); }
    bool HasStarted() const { return world.GameLoop() && world.GameLoop()->Object().IsActive(); }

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

    Platform::SceneObject& phone;
    Gameplay::ScriptedSwiper& player;
    Gameplay::GestureRecognizerController& gestures;
    Gameplay::BaselineCamera camera;
    Gameplay::Hosting hosting;
    Utils::NullReceivePositionWaitTimerUtil waitTimer;
    GameMatch world;
};

// Over the loopback network.
std::unique_ptr<Gameplay::IGameplayClient> CreateNetworkClient(Platform::Engine& engine, const std::string& matchId,
                                                               uint16_t port, bool willSeeOffer = false);

}  // namespace Server
