#pragma once

#include "gameplay/simulation/movement/StartMovement.h"
#include "model/cards/attributes/GameplayAttributes.h"

namespace Gameplay {

// Starts the player's reaction time after the opponent's stroke. Until the reaction time is over, the player keeps
// running to their previous target.
inline void StartReaction(GameEntity& player) {
    const float response = player.eCSGameplayAttributes().CharacterAttributes->ResponseTime();
    player.ReplaceECSResponseTime(response, response);
    player.setECSJogging(false);
    if (!player.hasECSMovement()) return;
    const ECSMovementComponent& movement = player.eCSMovement();
    StartMovement(player, movement.TargetPosition, movement.Speed);
}

}  // namespace Gameplay
