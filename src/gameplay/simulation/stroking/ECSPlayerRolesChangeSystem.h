#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

struct GameConfig;

// Makes a player the striker after a stroke input, and the receiver when they start to receive a ball.
class ECSPlayerRolesChangeSystem final : public Ecs::IExecuteSystem {
public:
    ECSPlayerRolesChangeSystem(const GameConfig& config, GameContext& game, InputContext& input,
                               TimeoutContext& timeout);
    void Execute() override;

private:
    void BlockMoveInput() const;

    const GameConfig& config;
    GameContext& game;
    TimeoutContext& timeout;
    const Ecs::Group<InputEntity>& strokes;
    const Ecs::Group<InputEntity>& receives;
};

}  // namespace Gameplay
