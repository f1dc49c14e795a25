#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

// When the flight of a ball ends without a return, calls a fault, a let or a point.
class ECSFlightOutcomeSystem final : public Ecs::IExecuteSystem {
public:
    ECSFlightOutcomeSystem(GameContext& game, GameStateContext& gameState, TimeoutContext& timeout);
    void Execute() override;

private:
    void Judge(const TimeoutEntity& flight, const GameEntity& striker, GameStateEntity& gameState) const;

    GameContext& game;
    const Ecs::Group<GameStateEntity>& undecided;
    const Ecs::Group<TimeoutEntity>& endedFlights;
    const Ecs::Group<GameStateEntity>& runningServes;
};

}  // namespace Gameplay
