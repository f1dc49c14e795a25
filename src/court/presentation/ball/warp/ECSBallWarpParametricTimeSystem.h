#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

struct GameConfig;

// Hides how late the opponent's strokes become known. The ball that flies to him slows down and waits where he will
// meet it, and goes on once his stroke is there.
class ECSBallWarpParametricTimeSystem final : public Ecs::IExecuteSystem {
public:
    ECSBallWarpParametricTimeSystem(GameContext& game, const GameConfig& config);
    void Execute() override;

    // The flight's time at which a ball stops that nobody is known to receive yet.
    float GetFreezeReceiverParametricTime(GameEntity& ball, const GameEntity& receiver) const;
    // And at which it meets whoever has a contact planned.
    float GetTimeWarpSlowdownParametricTime(GameEntity& ball, const GameEntity& strokeContactEntity) const;

private:
    float FreezeTime(GameEntity& ball) const;
    void DrawForReceiver(GameEntity& ball, const GameEntity& receiver, float freeze) const;
    void DrawForStrikers(GameEntity& ball, float freeze) const;
    void DrawBeforeReceive(GameEntity& ball, float freeze) const;

    GameContext& game;
    const GameConfig& config;
    const Ecs::Group<GameEntity>& receivers;
    const Ecs::Group<GameEntity>& strikers;
    const Ecs::Group<GameEntity>& balls;
};

}  // namespace Gameplay
