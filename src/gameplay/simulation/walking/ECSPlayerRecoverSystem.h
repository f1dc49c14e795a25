#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

// A movement that outlasts the player's swing goes on from where he stands at its end.
class ECSPlayerRecoverSystem final : public Ecs::IExecuteSystem {
public:
    explicit ECSPlayerRecoverSystem(GameContext& game);
    void Execute() override;

private:
    const Ecs::Group<GameEntity>& players;
};

}  // namespace Gameplay
