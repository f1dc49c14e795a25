#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"
#include "platform/loop/Time.h"

// A match world has no single time. Every entity has a tick of its own, which advances only while the entity
// is marked clockable: all of them in a client's step, one player at a time when the server catches up with
// inputs or the client simulates again.

namespace Gameplay {

struct ClockGroups {
    const Ecs::Group<GameEntity>& game;
    const Ecs::Group<GameStateEntity>& gameState;

    template <class Callback>
    void ForEach(const Callback& callback) const {
        for (GameEntity* entity : game) callback(*entity);
        for (GameStateEntity* entity : gameState) callback(*entity);
    }
};

// Advances the clocks of the clockable entities.
class ECSClockSystem final : public Ecs::IExecuteSystem {
public:
    ECSClockSystem(GameContext& game, GameStateContext& gameState);
    void Execute() override;

private:
    ClockGroups running;
};

// A client's step is simulated for everybody at once.
class ECSEnableClockableSystem final : public Ecs::IExecuteSystem {
public:
    ECSEnableClockableSystem(GameContext& game, GameStateContext& gameState);
    void Execute() override;

private:
    ClockGroups clocks, nonFixedClocks;
};

class ECSDisableClockableSystem final : public Ecs::IExecuteSystem {
public:
    ECSDisableClockableSystem(GameContext& game, GameStateContext& gameState);
    void Execute() override;

private:
    ClockGroups clocks;
};

// In a server's step only the global clock and the game state advance, without being marked; players and the ball
// follow their inputs.
class ECSServerClockSystem final : public Ecs::IExecuteSystem {
public:
    ECSServerClockSystem(GameContext& game, GameStateContext& gameState);
    void Execute() override;

private:
    ClockGroups clocks;
};

// Adds the time of the frame to the clocks that follow the frames.
class ECSNonFixedClockSystem final : public Ecs::IExecuteSystem {
public:
    ECSNonFixedClockSystem(const Platform::Time& time, GameContext& game, GameStateContext& gameState);
    void Execute() override;

private:
    const Platform::Time& time;
    ClockGroups clocks;
};

}  // namespace Gameplay
