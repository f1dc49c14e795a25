#pragma once

#include "court/modes/practice/PracticeWorld.h"

namespace Gameplay {

// Detects on which target the player's ball has landed, and hides the ball. Adds a hit event to the target, or creates
// an entity with a miss event. Both events exist for one tick.
class ECSGroundTargetCollisionSystem final : public Ecs::IExecuteSystem {
public:
    explicit ECSGroundTargetCollisionSystem(GameContext& game);
    void Execute() override;

    // Returns the target at this point, or null if there is none. If several targets overlap there, an area that gives
    // no points takes precedence. Otherwise, returns the last one.
    GameEntity* GetTargetHitEntity(Platform::Vector3 landing) const;
    // Returns whether the ball has landed inside the target. Heights are ignored, and the target's edges count as
    // inside.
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
