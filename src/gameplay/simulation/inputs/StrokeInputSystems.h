#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

// The systems in this file create the inputs with which the local player tosses, receives, strikes or misses a ball.
// Each input takes effect in the player's current tick.

namespace Gameplay {

class GameplayParamsAsset;

// Turns the player's stored stroke into an input as soon as their racket can hit the ball. If the stroke was stored too
// late for this, creates an ECSLateStrokeInput instead.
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

// Creates an input which reports that the player has missed the ball, as soon as it's too late to strike it.
class ECSNoStrokeInputCreatorSystem final : public Ecs::IExecuteSystem {
public:
    ECSNoStrokeInputCreatorSystem(const GameplayParamsAsset& parameters, GameContext& game, InputContext& input);
    void Execute() override;

private:
    const GameplayParamsAsset& parameters;
    InputContext& input;
    const Ecs::Group<GameEntity>& receivers;
};

// Creates the input that tosses the ball when the serving player touches the screen.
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

// Creates the input with which the player starts to run to a ball that the opponent has struck. Repeats the input in
// every step until the player has become the receiver.
class ECSReceiveBallInputCreateSystem final : public Ecs::IExecuteSystem {
public:
    ECSReceiveBallInputCreateSystem(GameContext& game, InputContext& input);
    void Execute() override;

private:
    InputContext& input;
    const Ecs::Group<GameEntity>& balls;
    const Ecs::Group<GameEntity>& players;
};

// Adds the number of the current rally to all inputs that are only valid during this rally. If such an input arrives
// after the next serve has been set up, the server ignores it.
class ECSRallyIdentifierInputSystem final : public Ecs::IExecuteSystem {
public:
    ECSRallyIdentifierInputSystem(GameStateContext& gameState, InputContext& input);
    void Execute() override;

private:
    const Ecs::Group<GameStateEntity>& counters;
    const Ecs::Group<InputEntity>& inputs;
};

}  // namespace Gameplay
