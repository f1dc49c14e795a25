#pragma once

#include "gameplay/simulation/movement/SetOut.h"
#include "model/cards/attributes/GameplayAttributes.h"

namespace Gameplay {

// The player sees the ball only now, and goes on to where he was going until he has reacted.
inline void StartReaction(GameEntity& player) {
    const float response = player.eCSGameplayAttributes().CharacterAttributes->ResponseTime();
    player.ReplaceECSResponseTime(response, response);
    player.setECSJogging(false);
    if (!player.hasECSMovement()) return;
    const ECSMovementComponent& movement = player.eCSMovement();
    SetOut(player, movement.TargetPosition, movement.Speed);
}

}  // namespace Gameplay
