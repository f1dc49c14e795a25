#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

// Ends the game when a player forfeits. The leading team wins, or team B in a tie, even if the winner's own player has
// forfeited. The list of forfeiters says who gave up.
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
