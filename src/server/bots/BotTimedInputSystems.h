#pragma once

#include "ecs/framework/Systems.h"
#include "server/bots/BotWorld.h"

// Systems that create a bot's inputs at fixed moments. Unlike for strokes, the bot has nothing to decide.
namespace Gameplay {

// Tosses the ball a moment after the serve has begun.
class ECSBotPreThrowInputSystem final : public Ecs::IExecuteSystem {
public:
    explicit ECSBotPreThrowInputSystem(const BotWorld& world);
    void Execute() override;

private:
    BotWorld world;
    const Ecs::Group<GameEntity>& servers;
    const Ecs::Group<GameStateEntity>& serves;
};

// Makes the bot run for the ball as soon as the opponent has struck it.
class ECSBotPreReceiveBallInputSystem final : public Ecs::IExecuteSystem {
public:
    explicit ECSBotPreReceiveBallInputSystem(const BotWorld& world);
    void Execute() override;

private:
    BotWorld world;
    const Ecs::Group<GameEntity>& bots;
    const Ecs::Group<GameEntity>& balls;
    const Ecs::Group<TimeoutEntity>& struckBalls;
};

// Creates the input which reports that the bot has let the ball pass without striking it.
class ECSBotPreNoStrokeInputSystem final : public Ecs::IExecuteSystem {
public:
    explicit ECSBotPreNoStrokeInputSystem(const BotWorld& world);
    void Execute() override;

private:
    BotWorld world;
    const Ecs::Group<GameEntity>& bots;
};

// After the bot's stroke, creates the input that reports how long it takes until the opponent can strike the ball.
class ECSBotPreTimeToOpponentStrikelInputSystem final : public Ecs::IExecuteSystem {
public:
    explicit ECSBotPreTimeToOpponentStrikelInputSystem(const BotWorld& world);
    void Execute() override;

private:
    BotWorld world;
    const Ecs::Group<GameEntity>& strokers;
    const Ecs::Group<GameEntity>& balls;
    const Ecs::Group<GameEntity>& struckBalls;
};

}  // namespace Gameplay
