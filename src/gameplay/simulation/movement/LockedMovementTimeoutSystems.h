#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

struct GameConfig;

// In practice matches, players can't move while they receive a ball. If a player doesn't strike the ball, the systems
// in this file let them move again once the ball is gone.

class ECSLockedMovementTimeoutCreateSystem final : public Ecs::IExecuteSystem {
public:
    ECSLockedMovementTimeoutCreateSystem(const GameConfig& config, GameContext& game, InputContext& input,
                                         TimeoutContext& timeout);
    void Execute() override;

private:
    void CreateTimeout(int32_t playerId, int32_t ticks) const;

    const GameConfig& config;
    TimeoutContext& timeout;
    const Ecs::Group<InputEntity>& receives;
    const Ecs::Group<GameEntity>& reachableBalls;
    const Ecs::Group<GameEntity>& lostBalls;
};

class ECSLockedMovementRemoveSystem final : public Ecs::IExecuteSystem {
public:
    ECSLockedMovementRemoveSystem(GameContext& game, InputContext& input, TimeoutContext& timeout);
    void Execute() override;

private:
    GameContext& game;
    TimeoutContext& timeout;
    const Ecs::Group<InputEntity>& strokes;
    const Ecs::Group<TimeoutEntity>& expired;
};

}  // namespace Gameplay
