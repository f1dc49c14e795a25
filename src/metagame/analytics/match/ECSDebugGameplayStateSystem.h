#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Analytics {
class IAppAnalytics;
}

namespace Gameplay {

// For developers: tells the state of every entity that is marked ECSDebugEntity, once. Balls and players are entity
// state records in Base64.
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
