#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"
#include "platform/loop/Time.h"

// Each entity of a match world has its own clock. The clocks of players and balls advance only while the entity has the
// component ECSClockable. In a client's regular step, all entities have it. When the match server processes an input,
// or a client resimulates past ticks after a correction, only the simulated entities have it: one player, the ball, or
// both.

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

class ECSClockSystem final : public Ecs::IExecuteSystem {
public:
    ECSClockSystem(GameContext& game, GameStateContext& gameState);
    void Execute() override;

private:
    ClockGroups running;
};

// Adds ECSClockable to all entities, so that all their clocks advance together in a client's step.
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

// Advances the global clock and the game state's clock in each step of the match server. The clocks of the players and
// the ball advance only when the match server processes inputs.
class ECSServerClockSystem final : public Ecs::IExecuteSystem {
public:
    ECSServerClockSystem(GameContext& game, GameStateContext& gameState);
    void Execute() override;

private:
    ClockGroups clocks;
};

// Updates all clocks that count seconds instead of ticks, by adding the duration of the frame.
class ECSNonFixedClockSystem final : public Ecs::IExecuteSystem {
public:
    ECSNonFixedClockSystem(const Platform::Time& time, GameContext& game, GameStateContext& gameState);
    void Execute() override;

private:
    const Platform::Time& time;
    ClockGroups clocks;
};

}  // namespace Gameplay
