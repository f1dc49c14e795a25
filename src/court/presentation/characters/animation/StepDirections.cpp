#include "court/presentation/characters/animation/StepDirections.h"

#include "court/presentation/characters/CharacterVisual.h"
#include "ecs/generated/components/core.h"
#include "ecs/generated/components/court_view.h"
#include "ecs/generated/components/movement.h"

namespace Gameplay::StepDirections {

Vector3 GetCourtForwardDirection(const GameEntity& player) {
    return Vector3{0.0f, 0.0f, -player.eCSPosition().Position.z}.Normalized();
}

Vector3 GetVelocity(const GameEntity& player) {
    const ECSMovementComponent& movement = player.eCSMovement();
    return (movement.TargetPosition - movement.ParametricInitialPosition).Normalized() * movement.Speed;
}

Vector3 GetOrientation(const GameEntity& player) {
    const bool isAboutToServe = player.hasECSServer() && !player.isECSStroker();
    const bool watchesBall = player.eCSCharacterVisual().Visual->GetPrepare() || !player.hasECSMovement() ||
                             player.isECSJogging() || player.hasECSStroking() || isAboutToServe;
    return watchesBall ? GetCourtForwardDirection(player) : GetVelocity(player).Normalized();
}

Steps GetSteps(const GameEntity& player, Vector3 orientation, const PlayerMovementVisualParamsAsset& parameters) {
    const auto level = [](Vector3 v) { return Vector3{v.x, 0.0f, v.z}.Normalized(); };
    const float cos = Dot(level(orientation), level(GetCourtForwardDirection(player)));
    const StepDirection direction = cos > parameters.SideAngleThresholdCos()       ? StepDirection::Forward
                                    : cos > parameters.BackwardAngleThresholdCos() ? StepDirection::Sideway
                                                                                   : StepDirection::Backward;
    if (!player.hasECSMovement()) return {direction, false};
    const ECSMovementComponent& movement = player.eCSMovement();
    const float threshold = direction == StepDirection::Backward ? parameters.BackwardShortDistanceThreshold()
                                                                 : parameters.SideShortDistanceThreshold();
    return {direction, Distance(movement.TargetPosition, movement.ParametricInitialPosition) <= threshold};
}

}  // namespace Gameplay::StepDirections
