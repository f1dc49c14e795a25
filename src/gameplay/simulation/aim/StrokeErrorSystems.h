#pragma once

#include <random>

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"
#include "platform/random/UniformRandom.h"

namespace Gameplay {

class GameplayParamsAsset;

// Adds a random error to the target of each stroke, and calculates the launch velocity for the new target. The random
// seed only changes with the next stroke, so the error keeps its direction while the player aims.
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
