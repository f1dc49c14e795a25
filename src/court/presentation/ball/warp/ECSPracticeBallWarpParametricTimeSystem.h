#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

struct GameConfig;

// In matches against a ball machine, decides where on its flight path the ball is drawn. The drawn ball is delayed only
// so that it meets the player's racket. There is no network delay to hide, because there is no remote opponent.
class ECSPracticeBallWarpParametricTimeSystem final : public Ecs::IExecuteSystem {
public:
    ECSPracticeBallWarpParametricTimeSystem(GameContext& game, const GameConfig& config);
    void Execute() override;

    float GetTimeWarpSlowdownParametricTime(GameEntity& ball, const GameEntity& strokeContactEntity) const;

private:
    GameContext& game;
    const GameConfig& config;
    const Ecs::Group<GameEntity>& balls;
    const Ecs::Group<GameEntity>& receivers;
    const Ecs::Group<GameEntity>& strikers;
};

}  // namespace Gameplay
