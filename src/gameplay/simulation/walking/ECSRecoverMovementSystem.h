#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

struct GameConfig;

// Moves a player during their swing, by the distance that the character moves in the swing animation.
class ECSRecoverMovementSystem final : public Ecs::IExecuteSystem {
public:
    ECSRecoverMovementSystem(const GameConfig& config, GameContext& game, InputContext& input,
                             GameStateContext& gameState);
    void Execute() override;

private:
    void Recover(GameEntity& player) const;
    Platform::Vector3 Sanitize(const GameEntity& player, Platform::Vector3 target) const;

    const GameConfig& config;
    GameContext& game;
    GameStateContext& gameState;
    const Ecs::Group<InputEntity>& strokes;
};

}  // namespace Gameplay
