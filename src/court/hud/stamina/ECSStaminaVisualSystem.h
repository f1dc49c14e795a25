#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

class IECSStaminaView;

// Updates the values of all stamina bars. Also makes the two bars on the court follow their players.
class ECSStaminaVisualSystem final : public Ecs::IExecuteSystem {
public:
    explicit ECSStaminaVisualSystem(GameContext& game);
    void Execute() override;

private:
    // ownBars show the stamina of the player from whose side the match is shown, and otherBars show the opponent's. The
    // scoreboards show both, so otherBars contains them, too.
    const Ecs::Group<GameEntity>&players, &opponents, &cameras, &ownBars, &otherBars, &scoreboards;
};

}  // namespace Gameplay
