#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

// Records the states of players in a HistoryKeeper, for debugging. Only players with ECSHistoryKeep are recorded.
class ECSPlayerHistoryKeeperSystem final : public Ecs::IExecuteSystem {
public:
    explicit ECSPlayerHistoryKeeperSystem(GameContext& game);
    void Execute() override;

private:
    const Ecs::Group<GameEntity>& players;
    const Ecs::Group<GameEntity>& keepers;
};

}  // namespace Gameplay
