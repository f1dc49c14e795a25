#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

struct GameConfig;

// Makes players the striker or the receiver, depending on their inputs.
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
