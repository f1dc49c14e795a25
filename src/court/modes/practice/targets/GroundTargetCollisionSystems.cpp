#include "court/modes/practice/targets/GroundTargetCollisionSystems.h"

#include <algorithm>
#include <cmath>

#include "court/modes/practice/rounds/FlightMoments.h"
#include "court/presentation/targets/PracticeUtil.h"
#include "ecs/generated/components/core.h"
#include "ecs/generated/components/flight.h"
#include "ecs/generated/components/practice.h"
#include "platform/scene/SceneObject.h"

namespace Gameplay {

using Platform::Vector3;

ECSGroundTargetCollisionSystem::ECSGroundTargetCollisionSystem(GameContext& game)
    : game(game),
      balls(Needs(
          game.GetGroup(GameMatcher::AllOf(GameMatcher::ECSBall, GameMatcher::ECSFlightState, GameMatcher::ECSLocal)))),
      targets(game.GetGroup(GameMatcher::ECSGroundTargetVisual)),
      strokes(game.GetGroup(GameMatcher::ECSPracticeStroke)),
      scores(game.GetGroup(GameMatcher::ECSPracticeScore)) {}

void ECSGroundTargetCollisionSystem::Execute() {
    for (GameEntity* ball : balls) ProcessBallEntity(*ball);
}

void ECSGroundTargetCollisionSystem::ProcessBallEntity(GameEntity& ball) const {
    if (!HasJustBounced(ball, game)) return;
    const Vector3 landing = ball.eCSFlightState().Trajectory().BouncePosition(1);
    ball.setECSInvisible(true);
    if (GameEntity* target = GetTargetHitEntity(landing)) {
        ProcessTargetHitEvent(*target);
    } else {
        ProcessTargetMissEvent(landing);
    }
    for (GameEntity* stroke : strokes) stroke->setECSExpired(true);
}

bool ECSGroundTargetCollisionSystem::IsBallInsideTarget(Vector3 center, Vector3 size, Vector3 landing) {
    return std::abs(landing.x - center.x) <= size.x * 0.5f && std::abs(landing.z - center.z) <= size.z * 0.5f;
}

GameEntity* ECSGroundTargetCollisionSystem::GetTargetHitEntity(Vector3 landing) const {
    const auto isTouched = [landing](const IGroundTarget& target) {
        if (IsBallInsideTarget(target.GetPosition(), target.GetLocalScale(), landing)) return true;
        return std::ranges::any_of(target.GetExtraTargets(), [landing](const auto& extra) {
            return extra && IsBallInsideTarget(extra->transform.Position(), extra->transform.localScale, landing);
        });
    };
    GameEntity* scoring = nullptr;
    for (GameEntity* entity : targets) {
        const auto& target = entity->eCSGroundTargetVisual().Visual;
        if (!target || !isTouched(*target)) continue;
        if (target->GetTargetType() != GroundTargetType::Score) return entity;
        scoring = entity;
    }
    return scoring;
}

void ECSGroundTargetCollisionSystem::ProcessTargetHitEvent(GameEntity& entity) const {
    // Use a speed of 0 if no entity has stored the swipe's speed. This happens if the whole swipe took place between
    // two frames.
    const GameEntity* stroke = strokes.GetSingleEntity();
    const float speed = stroke ? stroke->eCSPracticeStroke().NormalizedSpeed : 0.0f;
    IGroundTarget& target = *entity.eCSGroundTargetVisual().Visual;
    entity.ReplaceECSTargetHitEvent(target.GetPosition(), target.GetPoints(), PracticeUtil::GetStrokeStrength(speed),
                                    target.GetTargetType());
    target.PlayHighlight();
    if (target.GetTargetType() != GroundTargetType::Score) return;
    for (GameEntity* score : scores) ++score->eCSPracticeScore().BallsIn;
}

void ECSGroundTargetCollisionSystem::ProcessTargetMissEvent(Vector3 landing) const {
    game.CreateEntity()->AddECSTargetMissEvent(landing);
    for (GameEntity* score : scores) ++score->eCSPracticeScore().BallsOut;
}

ECSTargetEventCleanupSystem::ECSTargetEventCleanupSystem(GameContext& game)
    : hits(game.GetGroup(GameMatcher::ECSTargetHitEvent)), misses(game.GetGroup(GameMatcher::ECSTargetMissEvent)) {}

void ECSTargetEventCleanupSystem::Execute() {
    for (GameEntity* target : hits) target->RemoveECSTargetHitEvent();
    for (GameEntity* miss : misses) miss->Destroy();
}

}  // namespace Gameplay
