#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

struct GameConfig;

// Starts a player's swing when they make a stroke input, and ends it after the duration of its animation.
class ECSStrokingStateSystem final : public Ecs::IExecuteSystem {
public:
    ECSStrokingStateSystem(const GameConfig& config, GameContext& game, InputContext& input);
    void Execute() override;

private:
    void Swing(GameEntity& player, const InputEntity& stroke) const;

    const GameConfig& config;
    GameContext& game;
    const Ecs::Group<InputEntity>& strokes;
    const Ecs::Group<GameEntity>& strikers;
};

}  // namespace Gameplay
