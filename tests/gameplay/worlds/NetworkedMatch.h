#pragma once

#include <string>
#include <vector>

#include "gameplay/simulation/receive/NullReceivePositionWaitTimerUtil.h"
#include "gameplay/worlds/ClientRoots.h"
#include "gameplay/worlds/ServerRoots.h"
#include "tests/gameplay/worlds/Link.h"
#include "tests/gameplay/worlds/MatchWorld.h"

namespace Gameplay {

// A match of two scripted people as it is played online: a server's world and two clients' worlds, joined by links.
class NetworkedMatch {
public:
    NetworkedMatch(int32_t pointsToWin, const LinkSettings& settings, int32_t seed = 1);
    ~NetworkedMatch();

    // One step of everybody.
    void Step();
    // Until the server's game has ended and everybody has heard of it, or so many steps have gone by.
    bool Play(int maxSteps);

    struct Client;
    Client& ClientOf(int32_t playerId) { return *clients[playerId - 1]; }
    MatchWorld& ServerSide() { return server; }

    std::vector<std::string> commentary;

private:
    struct Session;
    void StartClients();

    double now = 0;
    MatchWorld server;
    std::unique_ptr<Session> session;
    std::unique_ptr<Client> clients[2];
    std::unique_ptr<ECSServerFixedUpdateSystems> serverSteps;
};

// One player's phone.
struct NetworkedMatch::Client : IMatchStateClient {
    Client(NetworkedMatch& match, int32_t playerId, int32_t pointsToWin, const LinkSettings& settings, int32_t seed);

    void Step();

    void SendInputs(const InputMessage& message) override;
    void OnBallStateChange(std::function<void(Platform::NetworkReader&)> callback) override { ballStates = callback; }
    void OnPlayerStateChange(std::function<void(Platform::NetworkReader&)> callback) override {
        playerStates = callback;
    }
    void OnGameStateChange(std::function<void(const ECSGameStateRemoteStateComponent&)> callback) override {
        gameStates = callback;
    }

    // What the server's states did to what the client had predicted.
    struct Reconciliations {
        int confirmed = 0;
        int diverged = 0;
        int unpredicted = 0;  // states of ticks that the client keeps no snapshot of
        std::vector<std::string> reports;
    };

    NetworkedMatch& match;
    MatchWorld world;
    GameEntity& me;
    Link toServer, fromServer;
    bool started = false;
    Reconciliations player, ball;
    // How far the own player stood from where he was about to go, in metres, when no new serve had been set up.
    std::vector<float> jumps;

    std::function<void(Platform::NetworkReader&)> ballStates, playerStates;
    std::function<void(const ECSGameStateRemoteStateComponent&)> gameStates;

private:
    void CountReconciliations();

    Utils::NullReceivePositionWaitTimerUtil waitTimer;
    std::unique_ptr<ECSClientFixedUpdateSystems> steps;
};

}  // namespace Gameplay
