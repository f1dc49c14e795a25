#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

// Marks the ball as struck in the tick in which a racket hits it. Skips remote players, because their strokes arrive in
// the server's messages.
class ECSBallStrokeCreateCollisionSystem final : public Ecs::IExecuteSystem {
public:
    explicit ECSBallStrokeCreateCollisionSystem(GameContext& game);
    void Execute() override;

private:
    const Ecs::Group<GameEntity>& balls;
    const Ecs::Group<GameEntity>& strikers;
};

}  // namespace Gameplay
