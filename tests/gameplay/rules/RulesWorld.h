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

// Describes the flight of a scripted stroke: the ball's height at the net in metres, and whether it lands inside the
// court.
struct Shot {
    float heightAtNet = 1.5f;
    bool in = true;
};

// A match server's world that only applies the rules of a match. Players and balls don't move: the test decides who
// strikes the ball, and whether the receiver reaches it. Player 1 serves first.
class RulesWorld {
public:
    explicit RulesWorld(int32_t pointsToWin);

    void Run(int ticks);

    // Starts the player's swing. The ball leaves the racket 6 ticks later.
    void Strike(int32_t playerId, Shot shot);
    // The next two functions report to the server what the receiver will do: strike the ball after the given number of
    // ticks, or fail to reach it.
    void ReportReception(int ticksToContact);
    void ReportOutOfReach();

    const ECSTimeoutsHealthComponent& Health();

    // The script for both players. Called once per step.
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
