#pragma once

#include <memory>
#include <string>
#include <vector>

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"
#include "ecs/generated/components/core.h"
#include "ecs/generated/components/flight.h"
#include "ecs/generated/components/rules.h"
#include "gameplay/simulation/court/ECSRules.h"
#include "gameplay/simulation/tuning/GameplayParametersManager.h"
#include "model/cards/attributes/GameplayAttributes.h"
#include "tests/gameplay/RecordingSession.h"

namespace Gameplay {

// How high a scripted shot crosses the net, and whether it lands in.
struct Shot {
    float heightAtNet = 1.5f;
    bool in = true;
};

// A server's world with the rules of a match between two players. Player 1 serves first. Players and ball aren't
// simulated: the test's script strikes the ball and reports how it's received.
class RulesWorld {
public:
    explicit RulesWorld(int32_t pointsToWin);

    void Run(int ticks);

    // Starts the player's swing. The ball leaves the racket 6 ticks later.
    void Strike(int32_t playerId, Shot shot);
    // Reports that the receiver will strike the ball after the given ticks, or that they can't reach it.
    void ReportReception(int ticksToContact);
    void ReportOutOfReach();

    const ECSTimeoutsHealthComponent& Health();

    // The script of the players. Runs once per step.
    std::function<void()> play = [] {};
    std::vector<std::string> commentary;
    RecordingSession session;
    std::unique_ptr<MatchAssets> assets = GameplayParametersManager().CreateMatchAssets();
    ECSTennisContexts contexts{1.0f, 1};
    GameStateEntity* gameState;
    GameEntity* ball;
    GameEntity* players[2];

private:
    GameEntity* MakePlayer(int32_t id, Team team);
    void Play();
    void Hit();

    Metagame::GameplayAttributes attributes{{}, {}};
    std::unique_ptr<ECSRules> rules;
    int32_t striker = 0;
    Shot shot;
    Feature systems;
};

}  // namespace Gameplay
