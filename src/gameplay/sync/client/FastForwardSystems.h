#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

// A correction takes a player or ball back to the state that it had on the match server some ticks ago. These systems
// then resimulate only this player or ball up to the present, with the inputs from the history.

namespace Gameplay {

// Recreates the inputs that the local player originally made in the tick that is being resimulated. Leaves out inputs
// that are no longer possible after the correction.
class ECSFastForwardInputCreatorSystem final : public Ecs::IExecuteSystem {
public:
    ECSFastForwardInputCreatorSystem(GameContext& game, HistoryContext& history, InputContext& input);
    void Execute() override;

private:
    template <class Kind>
    void CreateInputs(const GameEntity& player, bool canMake);

    HistoryContext& history;
    InputContext& input;
    const Ecs::Group<GameEntity>& localPlayers;
};

// Resimulates each entity that has ECSFastForward up to the present, one entity at a time. While this system runs, no
// other entity may have ECSClockable, because its clock would advance, too.
class FastForwardSystem : public Ecs::IExecuteSystem {
public:
    void Execute() final;

protected:
    FastForwardSystem(std::unique_ptr<Feature> simulation, const Ecs::Group<GameEntity>& entities)
        : simulation(std::move(simulation)), entities(entities) {}

private:
    std::unique_ptr<Feature> simulation;
    const Ecs::Group<GameEntity>& entities;
};

class ECSFastForwardBallSystem final : public FastForwardSystem {
public:
    ECSFastForwardBallSystem(std::unique_ptr<Feature> simulation, GameContext& game);
};

class ECSFastForwardPlayerSystem final : public FastForwardSystem {
public:
    ECSFastForwardPlayerSystem(std::unique_ptr<Feature> simulation, GameContext& game);
};

}  // namespace Gameplay
