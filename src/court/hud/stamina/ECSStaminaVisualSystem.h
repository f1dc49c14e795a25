#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

class IECSStaminaView;

// Updates the values of all stamina bars, and moves the two bars in the world with their players.
class ECSStaminaVisualSystem final : public Ecs::IExecuteSystem {
public:
    explicit ECSStaminaVisualSystem(GameContext& game);
    void Execute() override;

private:
    // ownBars belong to the viewing player, and otherBars to the opponent. A scoreboard shows the stamina of both.
    const Ecs::Group<GameEntity>&players, &opponents, &cameras, &ownBars, &otherBars, &scoreboards;
};

}  // namespace Gameplay
