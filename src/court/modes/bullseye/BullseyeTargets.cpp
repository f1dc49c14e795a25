/*
 * Wraps the group of target entities that have rings, a position, an animation and a view, so that
 * other systems can open, close and search them together. A position of zero marks a target that
 * isn't used in the round.
 */
#include "court/modes/bullseye/BullseyeTargets.h"

#include "court/presentation/targets/bullseye/BullseyeTargetController.h"
#include "ecs/generated/components/bullseye.h"

namespace Gameplay {

BullseyeTargets::BullseyeTargets(GameContext& game)
    : targets(
          game.GetGroup(GameMatcher::AllOf(GameMatcher::ECSBullseyeTarget, GameMatcher::ECSBullseyeTargetPosition,
                                           GameMatcher::ECSBullseyeTargetAnim, GameMatcher::ECSBullseyeTargetView))) {}

// Needs at least one target, because the first one is the fallback.
GameEntity& BullseyeTargets::Nearest(Platform::Vector2 place) const {
    GameEntity* nearest = *targets.begin();
    float best = 100.0f;
    for (GameEntity* target : targets) {
        const ECSBullseyeTargetPositionComponent& position = target->eCSBullseyeTargetPosition();
        const float distance = Distance(position.Position, place);
        // If two targets are equally far away, the one that comes first in the group wins.
        if (position.IsZero() || distance >= best) continue;
        best = distance;
        nearest = target;
    }
    return *nearest;
}

void BullseyeTargets::Open() const {
    for (GameEntity* target : targets) {
        const ECSBullseyeTargetPositionComponent& position = target->eCSBullseyeTargetPosition();
        if (position.IsZero()) continue;
        const ECSBullseyeTargetComponent& rings = target->eCSBullseyeTarget();
        target->eCSBullseyeTargetView().View->Enable(position.Position, rings.RadiusA, rings.RadiusB, rings.RadiusC);
    }
}

void BullseyeTargets::Close() const {
    for (GameEntity* target : targets) {
        // Clear the flag for inactive targets too. Only the visible ones need to be disabled
        // below.
        target->setECSInGame(false);
        BullseyeTargetController& view = *target->eCSBullseyeTargetView().View;
        if (view.Object().IsActive()) view.Disable(true);
    }
}

bool BullseyeTargets::IsFirstMoving() const {
    // Asks only the first target, so others may still be moving. Without targets the answer is
    // false.
    return !targets.Empty() && (*targets.begin())->eCSBullseyeTargetView().View->IsAnimPlaying();
}

}  // namespace Gameplay
