#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

// Numbers the serves of a game, the first with 0. Inputs carry the number, so that a late one never meddles
// with the next rally.
class ECSRallyCounterSystem final : public Ecs::IExecuteSystem {
public:
    explicit ECSRallyCounterSystem(GameStateContext& gameState);
    void Execute() override;

private:
    const Ecs::Group<GameStateEntity>& serveSetups;
    const Ecs::Group<GameStateEntity>& counters;
};

}  // namespace Gameplay
