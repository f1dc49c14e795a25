#pragma once

#include <random>

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"
#include "platform/random/UniformRandom.h"

namespace Gameplay {

class GameplayParamsAsset;

// Has the strokes stray from their aim, and finds the launch that lands where they stray to. As long as an
// aim lasts, its error keeps its direction.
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

// With errors that no other machine knows of.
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
