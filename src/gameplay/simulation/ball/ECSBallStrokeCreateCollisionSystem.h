#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

// Tells when a racket meets the ball. The strokes of remote players come with the server's states.
class ECSBallStrokeCreateCollisionSystem final : public Ecs::IExecuteSystem {
public:
    explicit ECSBallStrokeCreateCollisionSystem(GameContext& game);
    void Execute() override;

private:
    const Ecs::Group<GameEntity>& balls;
    const Ecs::Group<GameEntity>& strikers;
};

}  // namespace Gameplay
