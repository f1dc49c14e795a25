#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

// These systems create the inputs for everything that the local player does with a ball. Each input gets the player's
// current tick.

namespace Gameplay {

class GameplayParamsAsset;

// Turns the stored stroke into an input at the first tick at which the racket can meet the ball.
class ECSStrokeInputCreatorSystem final : public Ecs::IExecuteSystem {
public:
    ECSStrokeInputCreatorSystem(const GameplayParamsAsset& parameters, GameContext& game, InputContext& input);
    void Execute() override;

private:
    const GameplayParamsAsset& parameters;
    GameContext& game;
    InputContext& input;
    const Ecs::Group<GameEntity>& savedStrokes;
};

// Reports that the player has missed the ball, once it's too late to strike it.
class ECSNoStrokeInputCreatorSystem final : public Ecs::IExecuteSystem {
public:
    ECSNoStrokeInputCreatorSystem(const GameplayParamsAsset& parameters, GameContext& game, InputContext& input);
    void Execute() override;

private:
    const GameplayParamsAsset& parameters;
    InputContext& input;
    const Ecs::Group<GameEntity>& receivers;
};

// Tosses the ball when the serving player touches the screen.
class ECSPlayerThrowInputCreatorSystem final : public Ecs::IExecuteSystem {
public:
    ECSPlayerThrowInputCreatorSystem(GameContext& game, InputContext& input, GameStateContext& gameState);
    void Execute() override;

private:
    InputContext& input;
    const Ecs::Group<InputEntity>& newTouches;
    const Ecs::Group<GameEntity>& restingBalls;
    const Ecs::Group<GameEntity>& servers;
    const Ecs::Group<GameStateEntity>& pauses;
};

// Makes the player receive the opponent's ball. Repeats the input in every step until the simulation has made the
// player its receiver.
class ECSReceiveBallInputCreateSystem final : public Ecs::IExecuteSystem {
public:
    ECSReceiveBallInputCreateSystem(GameContext& game, InputContext& input);
    void Execute() override;

private:
    InputContext& input;
    const Ecs::Group<GameEntity>& balls;
    const Ecs::Group<GameEntity>& players;
};

// Adds the number of the current rally to every input.
class ECSRallyIdentifierInputSystem final : public Ecs::IExecuteSystem {
public:
    ECSRallyIdentifierInputSystem(GameStateContext& gameState, InputContext& input);
    void Execute() override;

private:
    const Ecs::Group<GameStateEntity>& counters;
    const Ecs::Group<InputEntity>& inputs;
};

}  // namespace Gameplay
