#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

struct GameConfig;

// Keeps a player moving during their swing, as far as the swing animation moves the character.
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
