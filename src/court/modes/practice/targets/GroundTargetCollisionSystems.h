#pragma once

#include "court/modes/practice/PracticeWorld.h"

namespace Gameplay {

// Finds out on which target the player's ball has landed. In that tick the target has a hit event, or there is a miss
// event; the ball disappears.
class ECSGroundTargetCollisionSystem final : public Ecs::IExecuteSystem {
public:
    explicit ECSGroundTargetCollisionSystem(GameContext& game);
    void Execute() override;

    // What is no target for points comes before one that is. Of several for points the last counts.
    GameEntity* GetTargetHitEntity(Platform::Vector3 landing) const;
    // The edges belong to it; the height does not matter.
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
