#include "gameplay/sync/server/ECSServerBallSimulationSystem.h"

#include "ecs/generated/components/core.h"
#include "ecs/generated/components/flight.h"
#include "ecs/generated/components/input.h"

namespace Gameplay {

ECSServerBallSimulationSystem::ECSServerBallSimulationSystem(std::unique_ptr<Feature> simulation, GameContext& game,
                                                             InputContext& input, TimeoutContext& timeout)
    : simulation(std::move(simulation)),
      game(game),
      tosses(input.GetGroup(InputMatcher::AllOf(InputMatcher::ECSPreThrowInput, InputMatcher::ECSApproved))),
      receptions(input.GetGroup(InputMatcher::AllOf(InputMatcher::ECSPreReceiveBallInput, InputMatcher::ECSApproved))),
      endedSwings(timeout.GetGroup(TimeoutMatcher::AllOf(TimeoutMatcher::ECSStrokeDelay, TimeoutMatcher::ECSExpired))),
      balls(game.GetGroup(GameMatcher::AllOf(GameMatcher::ECSBall, GameMatcher::ECSClock))) {}

void ECSServerBallSimulationSystem::Execute() {
    for (GameEntity* ball : balls) {
        for (InputEntity* entity : tosses) {
            const ECSPreThrowInputComponent& toss = entity->eCSPreThrowInput();
            for (size_t i = 0; i < game.GetEntitiesWithECSPlayer(toss.OwnerId).Size(); ++i) {
                RunSimulation(toss.SimulationTick, *ball);
            }
        }
        for (size_t i = 0; i < receptions.Count(); ++i) RunSimulation(ball->eCSClock().Tick, *ball);
        for (TimeoutEntity* swing : endedSwings) {
            for (GameEntity* player : game.GetEntitiesWithECSPlayer(swing->eCSStrokeDelay().PlayerId)) {
                RunSimulation(player->eCSClock().Tick, *ball);
            }
        }
    }
}

// Simulates a single step of the ball, which takes it to the target tick.
void ECSServerBallSimulationSystem::RunSimulation(int32_t targetTick, GameEntity& ball) {
    ball.ReplaceECSClock(targetTick - 1);
    ball.setECSClockable(true);
    simulation->Cleanup();
    simulation->Execute();
    ball.setECSClockable(false);
}

}  // namespace Gameplay
