#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

// String skills lose strength with every use in a rally. With a new rally they begin anew.
class ECSStringsEffectResetSystem final : public Ecs::IExecuteSystem {
public:
    ECSStringsEffectResetSystem(GameContext& game, GameStateContext& gameState);
    void Execute() override;

private:
    const Ecs::Group<GameEntity>& players;
    const Ecs::Group<GameStateEntity>& startedRallies;
};

}  // namespace Gameplay
