#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

// Updates how fast each player can run. Tired players are slower.
class ECSPlayerSpeedUpdateSystem final : public Ecs::IExecuteSystem {
public:
    explicit ECSPlayerSpeedUpdateSystem(GameContext& game);
    void Execute() override;

    static float GetSpeed(const GameEntity& player);

private:
    const Ecs::Group<GameEntity>& players;
};

}  // namespace Gameplay
