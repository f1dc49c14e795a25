#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

// After a correction an entity stands where the server saw it some ticks ago. It alone is simulated again up to the
// present, with the inputs that the history kept.

namespace Gameplay {

// Makes the recorded inputs of the local player's tick anew, as far as the corrected player could still make them.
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

// Runs the simulation for each marked entity by itself. Nothing else may be clockable then.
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
