#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

// After each stroke, the receiver's client has a limited time to report where the player will receive the ball. If the
// report doesn't arrive in time, the match server creates it itself.

namespace Gameplay {

struct GameConfig;

class ECSReceivePositionTimeoutCancelSystem final : public Ecs::IExecuteSystem {
public:
    ECSReceivePositionTimeoutCancelSystem(InputContext& input, TimeoutContext& timeout);
    void Execute() override;

private:
    const Ecs::Group<InputEntity>& reports;
    const Ecs::Group<TimeoutEntity>& timeouts;
};

class ECSReceivePositionTimeoutCreateSystem final : public Ecs::IExecuteSystem {
public:
    ECSReceivePositionTimeoutCreateSystem(const GameConfig& config, GameContext& game, TimeoutContext& timeout);
    void Execute() override;

private:
    const GameConfig& config;
    GameContext& game;
    TimeoutContext& timeout;
    const Ecs::Group<TimeoutEntity>& strokes;
};

}  // namespace Gameplay
