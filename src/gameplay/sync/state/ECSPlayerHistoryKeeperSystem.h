#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

// For developers: feeds the history keepers with the players that are marked for it.
class ECSPlayerHistoryKeeperSystem final : public Ecs::IExecuteSystem {
public:
    explicit ECSPlayerHistoryKeeperSystem(GameContext& game);
    void Execute() override;

private:
    const Ecs::Group<GameEntity>& players;
    const Ecs::Group<GameEntity>& keepers;
};

}  // namespace Gameplay
