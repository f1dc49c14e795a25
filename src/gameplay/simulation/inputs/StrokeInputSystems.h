#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

// What the local player does with a ball, as inputs of his own tick.

namespace Gameplay {

class GameplayParamsAsset;

// Strikes with the saved stroke at the first tick at which the racket can meet the ball.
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

// He lets the ball go by.
class ECSNoStrokeInputCreatorSystem final : public Ecs::IExecuteSystem {
public:
    ECSNoStrokeInputCreatorSystem(const GameplayParamsAsset& parameters, GameContext& game, InputContext& input);
    void Execute() override;

private:
    const GameplayParamsAsset& parameters;
    InputContext& input;
    const Ecs::Group<GameEntity>& receivers;
};

// The server's first swipe tosses the ball.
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

// He goes for the opponent's ball. Asked for anew until the simulation has him receive it.
class ECSReceiveBallInputCreateSystem final : public Ecs::IExecuteSystem {
public:
    ECSReceiveBallInputCreateSystem(GameContext& game, InputContext& input);
    void Execute() override;

private:
    InputContext& input;
    const Ecs::Group<GameEntity>& balls;
    const Ecs::Group<GameEntity>& players;
};

// Says of every input in which rally it was made.
class ECSRallyIdentifierInputSystem final : public Ecs::IExecuteSystem {
public:
    ECSRallyIdentifierInputSystem(GameStateContext& gameState, InputContext& input);
    void Execute() override;

private:
    const Ecs::Group<GameStateEntity>& counters;
    const Ecs::Group<InputEntity>& inputs;
};

}  // namespace Gameplay
