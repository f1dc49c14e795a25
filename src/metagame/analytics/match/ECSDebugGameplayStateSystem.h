#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Analytics {
class IAppAnalytics;
}

namespace Gameplay {

// For developers: reports the state of each entity marked as ECSDebugEntity once. Balls and players are serialized in
// Base64; for a game state, only the numbers of its components are reported.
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
