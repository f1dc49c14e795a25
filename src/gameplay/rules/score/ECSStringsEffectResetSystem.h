#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

// Restores the special skills of the players' racket strings at the start of a rally, because each use weakens them.
class ECSStringsEffectResetSystem final : public Ecs::IExecuteSystem {
public:
    ECSStringsEffectResetSystem(GameContext& game, GameStateContext& gameState);
    void Execute() override;

private:
    const Ecs::Group<GameEntity>& players;
    const Ecs::Group<GameStateEntity>& startedRallies;
};

}  // namespace Gameplay
