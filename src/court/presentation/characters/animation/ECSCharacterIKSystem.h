#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

// Leads the hands to racket and ball, as far as the playing clips ask for it. After the match nothing does.
class ECSCharacterIKSystem final : public Ecs::IExecuteSystem {
public:
    ECSCharacterIKSystem(GameContext& game, GameStateContext& gameState);
    void Execute() override;

private:
    const Ecs::Group<GameEntity>&characters, &striking;
    const Ecs::Group<GameStateEntity>& ended;
};

}  // namespace Gameplay
