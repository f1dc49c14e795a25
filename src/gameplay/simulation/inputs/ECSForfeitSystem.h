#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

// Ends the game when a player forfeits. `Winner` is the leading team, or team B if the score is tied, even if a player
// of this team has forfeited. `Forfeiters` contains the player who gave up.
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
