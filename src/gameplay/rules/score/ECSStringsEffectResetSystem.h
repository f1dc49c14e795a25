#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

// At the start of a rally, restores the skills of the players' racket strings, which get weaker with each use.
class ECSStringsEffectResetSystem final : public Ecs::IExecuteSystem {
public:
    ECSStringsEffectResetSystem(GameContext& game, GameStateContext& gameState);
    void Execute() override;

private:
    const Ecs::Group<GameEntity>& players;
    const Ecs::Group<GameStateEntity>& startedRallies;
};

}  // namespace Gameplay
