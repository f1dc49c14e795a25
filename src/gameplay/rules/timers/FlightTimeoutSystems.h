#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

// A flight time-out follows one flight of the ball on the server. While it is strokable, somebody is expected
// to strike the ball before it expires; once it is decisive, its end decides the point.
//
//   toss ───► the server's window ───► (a missed toss decides nothing)
//   stroke ─► flight ─reported─► the receiver's window ─missed─► flight to its end ─► the call
//                └────────────────────out of reach─────────────────────┘

namespace Gameplay {

struct GameConfig;

// Where the receiver will strike is known: from now on the time-out is his window.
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

// A player who knows that he missed need not wait for the end of his window.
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

// Follows the flight that nobody played back to its end.
class ECSStrokeTimeoutSystem final : public Ecs::IExecuteSystem {
public:
    ECSStrokeTimeoutSystem(GameContext& game, TimeoutContext& timeout);
    void Execute() override;

    // From the contact that the receiver had planned until the ball is out of play.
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
