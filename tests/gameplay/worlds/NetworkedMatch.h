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

// A match of two scripted people as it is played online: a server's world and two clients' worlds, joined by links.
class NetworkedMatch {
public:
    NetworkedMatch(int32_t pointsToWin, Net::LinkConditions conditions, int32_t seed = 1);
    ~NetworkedMatch();

    // One step of everybody.
    void Step();
    // Until the server's game has ended and everybody who is connected has heard of it, or so many steps have gone by.
    bool Play(int maxSteps);
    // The player's connection drops, and comes back later.
    void Disconnect(int32_t playerId);
    void Reconnect(int32_t playerId);
    // A message of the player that his client never sent.
    void Receive(int32_t playerId, const InputMessage& message);

    struct Client;
    Client& ClientOf(int32_t playerId) { return *clients[playerId - 1]; }
    MatchWorld& ServerSide() { return server; }
    std::string Score() const;

    std::vector<std::string> commentary;
    // The longest time in ticks in which nothing was counting down on the server, so that the game stood still.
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

// One player's phone.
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
    // Called in each step when the server's states have been applied, before the world goes on.
    std::function<void()> onReconciled = [] {};

    // What the server's states did to the predictions of the own player. Where the rules placed him for a serve, nobody
    // had predicted anything, and nothing is counted.
    int confirmed = 0;
    int unpredicted = 0;                // states of ticks of which no snapshot is kept
    std::vector<std::string> diverged;  // the reports of differences
    struct Jump {
        int32_t tick;
        float way;  // in metres
    };
    std::vector<Jump> jumps;
    std::vector<Jump> opponentsJumps;  // as he sees them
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
