#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

// Moves the characters' hands to the racket and the ball with inverse kinematics (IK). The current animation clips
// determine how closely the hands follow. Removes the IK when the match ends.
class ECSCharacterIKSystem final : public Ecs::IExecuteSystem {
public:
    ECSCharacterIKSystem(GameContext& game, GameStateContext& gameState);
    void Execute() override;

private:
    const Ecs::Group<GameEntity>&characters, &striking;
    const Ecs::Group<GameStateEntity>& ended;
};

}  // namespace Gameplay
