#include "court/presentation/characters/animation/StepDirections.h"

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

std::optional<CharacterVisual::Walk> GetVisibleWalk(const GameEntity& player) {
    constexpr float There = 0.01f;
    const CharacterVisual& visual = *player.eCSCharacterVisual().Visual;
    if (const auto& back = visual.walkBack) {
        const bool isThere = Distance(visual.Object().transform.Position(), back->target) < There;
        return isThere ? std::nullopt : back;
    }
    if (!player.hasECSMovement()) return {};
    const ECSMovementComponent& movement = player.eCSMovement();
    return {{movement.ParametricInitialPosition, movement.TargetPosition, movement.Speed}};
}

Vector3 GetOrientation(const GameEntity& player) {
    const CharacterVisual& visual = *player.eCSCharacterVisual().Visual;
    const auto way = GetVisibleWalk(player);
    const bool isAboutToServe = player.hasECSServer() && !player.isECSStroker();
    const bool watchesBall =
        !visual.walkBack && (visual.GetPrepare() || player.isECSJogging() || player.hasECSStroking() || isAboutToServe);
    return !way || watchesBall ? GetCourtForwardDirection(player) : (way->target - way->from).Normalized();
}

Steps GetSteps(const GameEntity& player, Vector3 orientation, const PlayerMovementVisualParamsAsset& parameters) {
    const auto level = [](Vector3 v) { return Vector3{v.x, 0.0f, v.z}.Normalized(); };
    const float cos = Dot(level(orientation), level(GetCourtForwardDirection(player)));
    const StepDirection direction = cos > parameters.SideAngleThresholdCos()       ? StepDirection::Forward
                                    : cos > parameters.BackwardAngleThresholdCos() ? StepDirection::Sideway
                                                                                   : StepDirection::Backward;
    const auto way = GetVisibleWalk(player);
    if (!way) return {direction, false};
    const float threshold = direction == StepDirection::Backward ? parameters.BackwardShortDistanceThreshold()
                                                                 : parameters.SideShortDistanceThreshold();
    return {direction, Distance(way->target, way->from) <= threshold};
}

}  // namespace Gameplay::StepDirections
