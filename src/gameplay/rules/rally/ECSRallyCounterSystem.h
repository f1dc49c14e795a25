#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

// Numbers the serves of a match, starting with 0 and including repeated serves. Each input contains the number of the
// serve that it belongs to, so that a late input can't affect the next rally.
class ECSRallyCounterSystem final : public Ecs::IExecuteSystem {
public:
    explicit ECSRallyCounterSystem(GameStateContext& gameState);
    void Execute() override;

private:
    const Ecs::Group<GameStateEntity>& serveSetups;
    const Ecs::Group<GameStateEntity>& counters;
};

}  // namespace Gameplay
