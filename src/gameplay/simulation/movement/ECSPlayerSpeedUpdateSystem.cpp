/*
 * Recalculates each player's running speed from their attributes and, if they have one, their
 * handicap. It starts from the unreduced speed each time, so a handicap doesn't build up over the
 * ticks.
 */
#include "gameplay/simulation/movement/ECSPlayerSpeedUpdateSystem.h"

#include "ecs/generated/components/movement.h"

namespace Gameplay {

ECSPlayerSpeedUpdateSystem::ECSPlayerSpeedUpdateSystem(GameContext& game)
    : players(Needs(game.GetGroup(GameMatcher::AllOf(GameMatcher::ECSSpeed, GameMatcher::ECSGameplayAttributes,
                                                     GameMatcher::ECSTeam, GameMatcher::ECSClockable)))) {}

void ECSPlayerSpeedUpdateSystem::Execute() {
    for (GameEntity* player : players) player->eCSSpeed().Value = GetSpeed(*player);
}

float ECSPlayerSpeedUpdateSystem::GetSpeed(const GameEntity& player) {
    const float speed = player.eCSGameplayAttributes().CharacterSpeed();
    // The handicap is a fraction: 0.25 turns a speed of 8 into 6.
    return player.hasECSMovementHandicap() ? speed * (1.0f - player.eCSMovementHandicap().Value) : speed;
}

}  // namespace Gameplay
