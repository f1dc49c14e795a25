#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

// Leaves a mark where the ball first bounces after crossing the net. The mark then fades out. The hardest strokes also
// raise dust.
class ECSBallShadeSystem final : public Ecs::IExecuteSystem {
public:
    explicit ECSBallShadeSystem(GameContext& game);
    void Execute() override;

private:
    void Leave(const GameEntity& ball) const;
    bool IsStruckSuperStrong() const;

    const Ecs::Group<GameEntity>& balls;
    const Ecs::Group<GameEntity>& freeMarks;
    const Ecs::Group<GameEntity>& expiredMarks;
    const Ecs::Group<GameEntity>& fadingMarks;
    const Ecs::Group<GameEntity>& strikers;
};

}  // namespace Gameplay
