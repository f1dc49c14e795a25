#pragma once

#include "court/modes/practice/PracticeWorld.h"

namespace Gameplay {

// When a ball hits a target, shows the result above the target, such as the points.
class ECSTargetHitEventAnimationSystem final : public Ecs::IExecuteSystem {
public:
    explicit ECSTargetHitEventAnimationSystem(const PracticeWorld& world);
    void Execute() override;

private:
    void ShowPoints(const ECSTargetHitEventComponent& hit, const GameEntity& visual) const;
    void ShowStrongStrokes(const ECSTargetHitEventComponent& hit, const GameEntity& visual, int32_t score) const;
    void ShowOut(const ECSTargetHitEventComponent& hit, const GameEntity& visual) const;
    void CreatePlaySoundHitRequestEntity(const GameEntity& visual) const;

    const PracticeWorld world;
    const Ecs::Group<GameEntity>& hits;
    const Ecs::Group<GameEntity>& visuals;
    const Ecs::Group<GameEntity>& scores;
    const Ecs::Group<GameEntity>& strokes;
};

}  // namespace Gameplay
