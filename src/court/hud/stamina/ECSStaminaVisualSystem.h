#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

class IECSStaminaView;

// Tells every stamina bar what its player has left, and keeps two of them over the players.
class ECSStaminaVisualSystem final : public Ecs::IExecuteSystem {
public:
    explicit ECSStaminaVisualSystem(GameContext& game);
    void Execute() override;

private:
    // A bar belongs to the one who watches, to his opponent, or, as the scoreboard, to both.
    const Ecs::Group<GameEntity>&players, &opponents, &cameras, &ownBars, &otherBars, &scoreboards;
};

}  // namespace Gameplay
