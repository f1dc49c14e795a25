#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/generated/components/core.h"
#include "ecs/generated/components/flight.h"
#include "ecs/generated/components/input.h"
#include "ecs/generated/components/movement.h"
#include "ecs/generated/components/rules.h"
#include "tests/gameplay/RecordingSession.h"

namespace Gameplay {

// A match server's world without any systems. It contains player 1 (team A), player 2 (team B), the ball, the clock and
// the game state.
struct ServerWorld {
    ECSTennisContexts contexts{1.0f};
    RecordingSession session;
    GameEntity* clock = contexts.game().CreateEntity();
    GameEntity* player1 = MakePlayer(1, Team::A);
    GameEntity* player2 = MakePlayer(2, Team::B);
    GameEntity* ball = contexts.game().CreateEntity();
    GameStateEntity* gameState = contexts.gameState().CreateEntity();

    ServerWorld() {
        clock->AddECSClock(100);
        clock->setECSGlobalClock(true);
        ball->AddECSBall({});
        ball->AddECSClock(90);
        gameState->setECSGameState(true);
        gameState->AddECSClock(100);
        gameState->AddECSRallyCounter(3);
        gameState->AddECSScore({.ScoreTeamA = 1, .ScoreTeamB = 2});
    }

    GameEntity* MakePlayer(int32_t id, Team team) {
        GameEntity* player = contexts.game().CreateEntity();
        player->AddECSPlayer({.Id = id});
        player->AddECSTeam(team);
        player->AddECSClock(90);
        return player;
    }
};

}  // namespace Gameplay
