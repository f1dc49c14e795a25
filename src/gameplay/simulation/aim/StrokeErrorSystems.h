#pragma once

#include <random>

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"
#include "platform/random/UniformRandom.h"

namespace Gameplay {

class GameplayParamsAsset;

// Moves the target of a stroke by a random error, and calculates the launch velocity for the new target. Runs in every
// step while the player aims. The random seed only changes after the stroke, so the error keeps its direction until
// then.
class ECSPolarGaussianStrokeScheduleSystem final : public Ecs::IExecuteSystem {
public:
    ECSPolarGaussianStrokeScheduleSystem(const GameplayParamsAsset& parameters, GameContext& game,
                                         GameStateContext& gameState);
    void Execute() override;

private:
    const GameplayParamsAsset& parameters;
    GameContext& game;
    GameStateContext& gameState;
    const Ecs::Group<GameEntity>& balls;
    const Ecs::Group<GameEntity>& players;
};

// Like ECSPolarGaussianStrokeScheduleSystem, but adds uniformly distributed errors. They come from a local random
// generator, so client and server get different errors.
class ECSPolarUniformStrokeScheduleSystem final : public Ecs::IExecuteSystem {
public:
    ECSPolarUniformStrokeScheduleSystem(const GameplayParamsAsset& parameters, GameContext& game,
                                        GameStateContext& gameState);
    void Execute() override;

private:
    const GameplayParamsAsset& parameters;
    GameStateContext& gameState;
    const Ecs::Group<GameEntity>& balls;
    const Ecs::Group<GameEntity>& players;
    std::mt19937 generator{std::random_device()()};
    Platform::UniformRandom random{generator};
};

}  // namespace Gameplay
