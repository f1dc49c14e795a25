#pragma once

#include <memory>

#include "ecs/contexts/Contexts.h"
#include "ecs/generated/components/core.h"
#include "ecs/generated/components/flight.h"
#include "ecs/generated/components/input.h"
#include "ecs/generated/components/movement.h"
#include "ecs/generated/components/rules.h"
#include "gameplay/simulation/court/ECSRules.h"
#include "gameplay/simulation/receive/ReceiveStrategyWrapper.h"
#include "gameplay/simulation/tuning/GameplayParametersManager.h"
#include "model/cards/attributes/GameplayAttributes.h"

namespace Gameplay {

// The parts of a match world that are the same on a client and on the match server: the court, the rules, two equal
// players and a ball.
struct MatchWorld {
    explicit MatchWorld(int32_t pointsToWin);

    std::unique_ptr<MatchAssets> assets = GameplayParametersManager().CreateMatchAssets();
    std::unique_ptr<ECSRules> rules;
    ECSTennisContexts contexts{1.0f, 7};
    ReceiveStrategyWrapper lookAhead;
    GameStateEntity* gameState;
    GameEntity* players[2];
    GameEntity* ball;

private:
    GameEntity* MakePlayer(int32_t id, Team team);

    std::unique_ptr<Metagame::GameplayAttributes> attributes[2];
};

}  // namespace Gameplay
