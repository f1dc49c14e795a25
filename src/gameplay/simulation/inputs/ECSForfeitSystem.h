#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

// Ends the game when a player gives up. The score names the winner, even when the player ahead gives up: who
// forfeited is told beside it.
class ECSForfeitSystem final : public Ecs::IExecuteSystem {
public:
    ECSForfeitSystem(GameContext& game, GameStateContext& gameState, InputContext& input);
    void Execute() override;

private:
    InputContext& input;
    const Ecs::Group<GameEntity>& players;
    const Ecs::Group<GameStateEntity>& gameStates;
};

}  // namespace Gameplay
