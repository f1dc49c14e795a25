#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

// Ends the match when a player forfeits. In the resulting ECSEndGame component, `Forfeiters` contains this player.
// `Winner` is the leading team, even if it has forfeited, or team B if the score is tied.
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
