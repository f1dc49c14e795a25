#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

// After a correction, an entity is back in the state that the server saw some ticks ago. These systems simulate only
// this entity again up to the present, with the inputs from the history.

namespace Gameplay {

// Recreates the recorded inputs of the local player's current tick, except those that the corrected player can't make
// any more.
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

// Runs the simulation for each marked entity, one at a time. No other entity may be clockable meanwhile.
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
