#pragma once

#include <functional>
#include <set>
#include <string>
#include <vector>

#include "gameplay/simulation/gestures/GestureRecognizerController.h"
#include "gameplay/simulation/inputs/Hosting.h"
#include "gameplay/simulation/receive/NullReceivePositionWaitTimerUtil.h"
#include "gameplay/worlds/ClientRoots.h"
#include "gameplay/worlds/ServerRoots.h"
#include "gameplay/worlds/scripted/BaselineCamera.h"
#include "gameplay/worlds/scripted/ScriptedSwiper.h"
#include "tests/gameplay/FakeClient.h"
#include "tests/gameplay/worlds/Link.h"
#include "tests/gameplay/worlds/MatchWorld.h"

namespace Gameplay {

// An online match between two scripted players. It consists of a match server and two clients, connected by a simulated
// network.
class NetworkedMatch {
public:
    NetworkedMatch(int32_t pointsToWin, Net::LinkConditions conditions, int32_t seed = 1);
    ~NetworkedMatch();

    // Runs one step of the match server and of both clients.
    void Step();
    // Runs steps until the match has ended on the match server and on all connected clients. Returns false if this
    // takes more than maxSteps.
    bool Play(int maxSteps);
    // The next two functions break and restore the player's connection.
    void Disconnect(int32_t playerId);
    void Reconnect(int32_t playerId);
    // Gives the match server inputs that the player's client never sent.
    void Receive(int32_t playerId, const InputMessage& message);

    struct Client;
    Client& ClientOf(int32_t playerId) { return *clients[playerId - 1]; }
    MatchWorld& ServerSide() { return server; }
    std::string Score() const;

    std::vector<std::string> commentary;
    // The longest period on the match server without a running timer, in ticks. At least one timer must always be
    // running, otherwise the match is stuck.
    int32_t longestHalt = 0;

private:
    struct Session;
    void StartClients();

    double now = 0;
    Platform::Time time;
    MatchWorld server;
    std::unique_ptr<Session> session;
    std::unique_ptr<Client> clients[2];
    std::unique_ptr<ECSServerFixedUpdateSystems> serverSteps;
};

// The client of one player.
struct NetworkedMatch::Client : FakeClient {
    Client(NetworkedMatch& match, int32_t playerId, int32_t pointsToWin, const Net::LinkConditions& conditions);

    void Step();
    std::string Score() const;

    void Send(const Net::AnyMessage& message) override;

    NetworkedMatch& match;
    MatchWorld world;
    GameEntity& me;
    GameEntity& opponent;
    Link link;
    bool started = false;
    bool connected = true;
    // Called in each step after the server's states have been applied, and before the client's match world advances.
    std::function<void()> onReconciled = [] {};

    // How often the server's states of the local player matched the client's predictions. States that only place the
    // player for a serve don't count, because clients can't predict them.
    int confirmed = 0;
    int unpredicted = 0;                // states for ticks without a snapshot
    std::vector<std::string> diverged;  // differences from the predictions
    struct Jump {
        int32_t tick;
        float way;  // distance in metres
    };
    std::vector<Jump> jumps;
    std::vector<Jump> opponentsJumps;  // sudden changes of the opponent's position on this client
    std::set<int32_t> placedAt;

private:
    const RemoteStateEntity* NextState();
    void CountReconciliation();

    bool isPlaced = false;
    Platform::Vector3 positionBefore, opponentBefore;
    Utils::NullReceivePositionWaitTimerUtil waitTimer;
    Platform::Time time;
    Hosting hosting;
    ScriptedSwiper player;
    BaselineCamera camera;
    GestureRecognizerController gestures{player.finger, time};
    std::unique_ptr<ECSClientFixedUpdateSystems> steps;
};

}  // namespace Gameplay
