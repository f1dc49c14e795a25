#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

// Numbers the serves of a match, starting with 0. Each input contains the number of its serve, so that a late input
// can't affect the next rally.
class ECSRallyCounterSystem final : public Ecs::IExecuteSystem {
public:
    explicit ECSRallyCounterSystem(GameStateContext& gameState);
    void Execute() override;

private:
    const Ecs::Group<GameStateEntity>& serveSetups;
    const Ecs::Group<GameStateEntity>& counters;
};

}  // namespace Gameplay
