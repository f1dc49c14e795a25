#pragma once

#include "court/modes/practice/PracticeWorld.h"

namespace Gameplay {

// Detects on which target the player's ball has landed, and hides the ball. For one tick, the target has a hit event,
// or there is an entity with a miss event.
class ECSGroundTargetCollisionSystem final : public Ecs::IExecuteSystem {
public:
    explicit ECSGroundTargetCollisionSystem(GameContext& game);
    void Execute() override;

    // Returns the target at this point, or null. Areas that give no points take precedence over targets. If several
    // targets overlap, the last one is returned.
    GameEntity* GetTargetHitEntity(Platform::Vector3 landing) const;
    // Returns true for points on the edge, too. Ignores the height.
    static bool IsBallInsideTarget(Platform::Vector3 center, Platform::Vector3 size, Platform::Vector3 landing);

private:
    void ProcessBallEntity(GameEntity& ball) const;
    void ProcessTargetHitEvent(GameEntity& target) const;
    void ProcessTargetMissEvent(Platform::Vector3 landing) const;

    GameContext& game;
    const Ecs::Group<GameEntity>& balls;
    const Ecs::Group<GameEntity>& targets;
    const Ecs::Group<GameEntity>& strokes;
    const Ecs::Group<GameEntity>& scores;
};

class ECSTargetEventCleanupSystem final : public Ecs::IExecuteSystem {
public:
    explicit ECSTargetEventCleanupSystem(GameContext& game);
    void Execute() override;

private:
    const Ecs::Group<GameEntity>& hits;
    const Ecs::Group<GameEntity>& misses;
};

}  // namespace Gameplay
