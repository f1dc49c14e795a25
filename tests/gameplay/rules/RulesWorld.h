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

// How a scripted shot crosses the net, and what the ball's simulation would say of it.
struct Shot {
    float heightAtNet = 1.5f;
    bool in = true;
};

// The rules of a server's match with two players, of whom player 1 serves first. Nobody simulates players or
// ball: a script says what their inputs bring about.
class RulesWorld {
public:
    explicit RulesWorld(int32_t pointsToWin);

    void Run(int ticks);

    // The player swings; the ball leaves the racket a few steps later.
    void Strike(int32_t playerId, Shot shot);
    // The receiver says where he will strike, or that he will not reach the ball.
    void ReportReception(int ticksToContact);
    void ReportOutOfReach();

    const ECSTimeoutsHealthComponent& Health();

    // Stands for the players, once a step.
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
