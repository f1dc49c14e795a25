#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

struct GameConfig;

// Hides the network delay of the opponent's strokes. A ball that flies to the opponent is drawn slightly slower than it
// is simulated. At the point where the opponent will hit it, the drawn ball waits until this client has received the
// opponent's stroke.
class ECSBallWarpParametricTimeSystem final : public Ecs::IExecuteSystem {
public:
    ECSBallWarpParametricTimeSystem(GameContext& game, const GameConfig& config);
    void Execute() override;

    // Returns where the drawn ball stops, to wait until the match server has reported that the opponent is receiving
    // the ball. The result is the time that the simulated ball needs from the stroke to this point.
    float GetFreezeReceiverParametricTime(GameEntity& ball, const GameEntity& receiver) const;
    // Returns how long after the stroke the simulated ball reaches the contact point that `strokeContactEntity` plans.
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
