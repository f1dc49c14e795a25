#include "gameplay/worlds/LateDestroySystems.h"

namespace Gameplay {

ECSFixedLateDestroySystem::ECSFixedLateDestroySystem(GameContext& game)
    : flagged(Needs(game.GetGroup(GameMatcher::ECSFixedLateDestroy))) {}

void ECSFixedLateDestroySystem::Execute() {
    for (GameEntity* entity : flagged) entity->Destroy();
}

ECSLateDestroySystem::ECSLateDestroySystem(GameContext& game)
    : flagged(Needs(game.GetGroup(GameMatcher::ECSLateDestroy))) {}

void ECSLateDestroySystem::Execute() {
    for (GameEntity* entity : flagged) entity->Destroy();
}

}  // namespace Gameplay
