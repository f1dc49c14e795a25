#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

// On the match server, each flight of the ball has a timeout. While a timeout has the component ECSStrokable, a player
// can still strike the ball. When a timeout with ECSDecisive expires, a fault, let or point is called, except after a
// missed toss.
//
//   toss ───► serve window ───► (a missed toss decides nothing)
//   stroke ─► flight ─reported─► return window ─missed─► rest of the flight ─► call
//               └──────────────────out of reach──────────────────┘

namespace Gameplay {

struct GameConfig;

// When the receiver reports where they will strike the ball, sets the remaining time of the flight's timeout, so that
// it expires when this stroke is overdue. If the receiver can't reach the ball, the point is decided when the timeout
// expires.
class ECSFlightTimeoutUpdateSystem final : public Ecs::IExecuteSystem {
public:
    ECSFlightTimeoutUpdateSystem(const GameConfig& config, GameContext& game, InputContext& input,
                                 TimeoutContext& timeout);
    void Execute() override;

private:
    void Update(TimeoutEntity& flight) const;

    const GameConfig& config;
    GameContext& game;
    const Ecs::Group<InputEntity>& reports;
    const Ecs::Group<TimeoutEntity>& flights;
};

// When a player reports that they missed the ball, ends the timeout in which they could have struck it.
class ECSFlightTimeoutUpdateOnStrokeMissSystem final : public Ecs::IExecuteSystem {
public:
    ECSFlightTimeoutUpdateOnStrokeMissSystem(InputContext& input, TimeoutContext& timeout);
    void Execute() override;

private:
    const Ecs::Group<InputEntity>& misses;
    const Ecs::Group<TimeoutEntity>& windows;
};

class ECSStrokeFlightTimeoutCancelSystem final : public Ecs::IExecuteSystem {
public:
    ECSStrokeFlightTimeoutCancelSystem(GameContext& game, InputContext& input, TimeoutContext& timeout);
    void Execute() override;

private:
    const Ecs::Group<InputEntity>& strokes;
    const Ecs::Group<GameEntity>& ballsInGame;
    const Ecs::Group<TimeoutEntity>& undecisive;
};

class ECSThrowFlightTimeoutCreateSystem final : public Ecs::IExecuteSystem {
public:
    ECSThrowFlightTimeoutCreateSystem(const GameConfig& config, GameContext& game, InputContext& input,
                                      TimeoutContext& timeout);
    void Execute() override;

private:
    const GameConfig& config;
    TimeoutContext& timeout;
    const Ecs::Group<InputEntity>& throws;
    const Ecs::Group<GameEntity>& balls;
};

class ECSStrokeFlightTimeoutCreateSystem final : public Ecs::IExecuteSystem {
public:
    ECSStrokeFlightTimeoutCreateSystem(const GameConfig& config, GameContext& game, TimeoutContext& timeout);
    void Execute() override;

private:
    int32_t Duration(const GameEntity& ball) const;

    const GameConfig& config;
    GameContext& game;
    TimeoutContext& timeout;
    const Ecs::Group<TimeoutEntity>& strokes;
    const Ecs::Group<GameEntity>& ballsInGame;
};

class ECSFlightTimeoutResetSystem final : public Ecs::IExecuteSystem {
public:
    ECSFlightTimeoutResetSystem(GameStateContext& gameState, TimeoutContext& timeout);
    void Execute() override;

private:
    const Ecs::Group<GameStateEntity>& serveSetups;
    const Ecs::Group<TimeoutEntity>& flights;
};

class ECSFlightTimeoutSystems final : public Feature {
public:
    ECSFlightTimeoutSystems(const GameConfig& config, Contexts& contexts);
};

// If a ball wasn't struck in time, creates a timeout for the rest of its flight. The point is decided when that timeout
// ends.
class ECSStrokeTimeoutSystem final : public Ecs::IExecuteSystem {
public:
    ECSStrokeTimeoutSystem(GameContext& game, TimeoutContext& timeout);
    void Execute() override;

    // Returns the number of ticks from the moment when the receiver planned to strike the ball until the ball is out of
    // play.
    int32_t GetFlightTimeoutDuration(const TimeoutEntity& window) const;

private:
    GameContext& game;
    TimeoutContext& timeout;
    const Ecs::Group<TimeoutEntity>& missedWindows;
    const Ecs::Group<TimeoutEntity>& unreportedFlights;
};

class ECSPlayerTimeoutSystems final : public Feature {
public:
    ECSPlayerTimeoutSystems(const GameConfig& config, Contexts& contexts);
};

}  // namespace Gameplay
