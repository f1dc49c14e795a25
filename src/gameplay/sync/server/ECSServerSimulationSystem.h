#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"
#include "gameplay/sync/InputKinds.h"

namespace Gameplay {

// Advances each player to the tick of every input that was approved in this step. When a swing is over, also advances
// the striker to the contact with the ball. Nothing else advances players on the match server, and they are never
// rolled back.
class ECSServerSimulationSystem final : public Ecs::IExecuteSystem {
public:
    // The given systems must simulate one step of all entities that have the component ECSClockable.
    ECSServerSimulationSystem(std::unique_ptr<Feature> simulation, GameContext& game, InputContext& input,
                              TimeoutContext& timeout);
    void Execute() override;

private:
    void DelayLateForfeits();
    template <class Kind>
    void CatchUp();
    void CatchUpStrokes();
    void RunSimulation(int32_t targetTick, GameEntity& player);
    void SetBallClockable(bool value);

    std::unique_ptr<Feature> simulation;
    GameContext& game;
    InputGroups approved;
    const Ecs::Group<InputEntity>& identities;
    const Ecs::Group<TimeoutEntity>& endedSwings;
    const Ecs::Group<GameEntity>& balls;
};

}  // namespace Gameplay
