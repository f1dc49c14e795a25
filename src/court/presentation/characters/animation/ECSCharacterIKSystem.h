#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

// Moves the hands to the racket and the ball, as far as the current clips ask for it. Removes the hands' IK when the
// match ends.
class ECSCharacterIKSystem final : public Ecs::IExecuteSystem {
public:
    ECSCharacterIKSystem(GameContext& game, GameStateContext& gameState);
    void Execute() override;

private:
    const Ecs::Group<GameEntity>&characters, &striking;
    const Ecs::Group<GameStateEntity>& ended;
};

}  // namespace Gameplay
