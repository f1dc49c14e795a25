#include "court/presentation/net/ECSNetClothEnableSystem.h"

#include "court/presentation/ball/BallVisualController.h"
#include "ecs/generated/components/core.h"
#include "ecs/generated/components/court_view.h"
#include "ecs/generated/components/flight.h"

namespace Gameplay {

ECSNetClothEnableSystem::ECSNetClothEnableSystem(GameContext& game)
    : balls(game.GetGroup(GameMatcher::AllOf(GameMatcher::ECSFlightState, GameMatcher::ECSBallVisual))) {}

void ECSNetClothEnableSystem::Execute() {
    for (const GameEntity* ball : balls) {
        Platform::CapsuleCollider* trigger = ball->eCSBallVisual().Visual->GetClothTriggerCollider();
        if (!trigger) continue;
        const ECSFlightStateComponent& flight = ball->eCSFlightState();
        trigger->SetEnabled(flight.IsLet() || !flight.CrossNet() || ball->isECSPhysics());
    }
}

}  // namespace Gameplay
