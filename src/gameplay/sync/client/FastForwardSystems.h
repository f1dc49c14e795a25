#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

// After a correction, an entity is back in the state that it had on the match server some ticks ago. These systems
// simulate only this entity again, up to the present and with the inputs from the history.

namespace Gameplay {

// Recreates the recorded inputs of the local player's current tick. Leaves out inputs that are no longer possible after
// the correction.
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

// Simulates each entity that is marked with ECSFastForward up to the present, one entity at a time. While this system
// runs, no other entity may be clockable.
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
