#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Analytics {
class IAppAnalytics;
}

namespace Gameplay {

// Reports the state of each entity whose ECSDebugEntity flag is set, and then clears the flag. The states of balls and
// players are serialized and Base64-encoded. For a game state, only the indices of its components are reported.
class ECSDebugGameplayStateSystem final : public Ecs::IExecuteSystem {
public:
    ECSDebugGameplayStateSystem(Contexts& contexts, Analytics::IAppAnalytics& analytics);
    void Execute() override;

private:
    Analytics::IAppAnalytics& analytics;
    const Ecs::Group<GameEntity>& entities;
    const Ecs::Group<GameStateEntity>& gameStates;
};

}  // namespace Gameplay
