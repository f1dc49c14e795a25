#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

struct GameConfig;

// Switches the roles of the players: a player who makes a stroke becomes the striker, and a player who starts to
// receive a ball becomes the receiver.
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
