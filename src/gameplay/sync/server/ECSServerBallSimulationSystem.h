#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

// Simulates only the ball, for a single tick: that of a toss, of a reception or of the end of a swing. No world uses
// this system, because the ball advances together with the player who plays it.
class ECSServerBallSimulationSystem final : public Ecs::IExecuteSystem {
public:
    // The given systems must simulate one step of all entities that have the component ECSClockable.
    ECSServerBallSimulationSystem(std::unique_ptr<Feature> simulation, GameContext& game, InputContext& input,
                                  TimeoutContext& timeout);
    void Execute() override;

private:
    void RunSimulation(int32_t targetTick, GameEntity& ball);

    std::unique_ptr<Feature> simulation;
    GameContext& game;
    const Ecs::Group<InputEntity>& tosses;
    const Ecs::Group<InputEntity>& receptions;
    const Ecs::Group<TimeoutEntity>& endedSwings;
    const Ecs::Group<GameEntity>& balls;
};

}  // namespace Gameplay
