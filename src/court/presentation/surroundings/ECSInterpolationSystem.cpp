/*
 * Moves each entity's scene object a part of the way to its simulated position on each call.
 */
#include "court/presentation/surroundings/ECSInterpolationSystem.h"

#include "ecs/generated/components/core.h"
#include "ecs/generated/components/court_view.h"
#include "platform/scene/SceneObject.h"

namespace Gameplay {

ECSInterpolationSystem::ECSInterpolationSystem(GameContext& game)
    : moving(game.GetGroup(GameMatcher::AllOf(GameMatcher::ECSPosition, GameMatcher::ECSRootTransform,
                                              GameMatcher::ECSInterpolation))) {}

void ECSInterpolationSystem::Execute() {
    for (GameEntity* entity : moving) {
        Platform::Transform& shown = entity->eCSRootTransform().Transform->transform;
        // The ratio applies to the distance that is left, so the steps shrink. With a ratio of
        // 0.25, an object at 0 with the target 8 moves to 2, then to 3.5.
        shown.SetPosition(Lerp(shown.Position(), entity->eCSPosition().Position, entity->eCSInterpolation().Ratio));
    }
}

}  // namespace Gameplay
