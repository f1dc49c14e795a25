#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

struct GameConfig;

// Starts a player's swing when there is a stroke input from this player, and ends it when its animation is over.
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
