/*
 * Sets up the systems that move the players. The elapsed times come first, then the systems for
 * walking, recovering and responses, and then the positions that follow from the movements.
 */
#include "gameplay/simulation/movement/ECSPlayerMovementSystems.h"

#include "gameplay/simulation/movement/ECSPlayerMovementSystem.h"
#include "gameplay/simulation/movement/ECSPlayerParametricTimeSystem.h"
#include "gameplay/simulation/receive/ECSPlayerLetResponseSystem.h"
#include "gameplay/simulation/receive/ECSPlayerResponseSystem.h"
#include "gameplay/simulation/walking/ECSAutomaticWalkSystems.h"
#include "gameplay/simulation/walking/ECSPlayerEndMatchMovementSystem.h"
#include "gameplay/simulation/walking/ECSRecoverSystems.h"

namespace Gameplay {

ECSPlayerMovementSystems::ECSPlayerMovementSystems(const GameConfig& config, Contexts& contexts)
    : Feature("Player Movement Systems") {
    GameContext& game = contexts.game();
    Add<ECSPlayerParametricTimeSystem>(game);
    Add<ECSAutomaticWalkSystems>(config, contexts);
    Add<ECSRecoverSystems>(config, contexts);
    Add<ECSPlayerResponseSystem>(game, config);
    Add<ECSPlayerLetResponseSystem>(game);
    // Must come after ECSPlayerParametricTimeSystem, which advances the time that this system
    // reads. In the opposite order, positions would lag one step behind.
    Add<ECSPlayerMovementSystem>(game);
    Add<ECSPlayerEndMatchMovementSystem>(game, contexts.gameState());
}

}  // namespace Gameplay
