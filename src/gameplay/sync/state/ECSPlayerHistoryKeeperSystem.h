#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

// For developers: adds the states of marked players to the history keepers.
class ECSPlayerHistoryKeeperSystem final : public Ecs::IExecuteSystem {
public:
    explicit ECSPlayerHistoryKeeperSystem(GameContext& game);
    void Execute() override;

private:
    const Ecs::Group<GameEntity>& players;
    const Ecs::Group<GameEntity>& keepers;
};

}  // namespace Gameplay
