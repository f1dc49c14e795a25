#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"
#include "platform/loop/Time.h"

namespace Gameplay {

class BallPhysicsController;
class CharacterVisual;
class GameplayParamsAsset;

// Moves the visible ball in every frame, interpolating between the match's fixed steps. Handles a ball that the serving
// player holds, bounces or tosses, a ball in flight, and a ball that rolls after the rally.
class ECSBallMovementVisualSystem final : public Ecs::IExecuteSystem {
public:
    ECSBallMovementVisualSystem(const Platform::Time& time, GameContext& game,
                                const GameplayParamsAsset& gameplayParameters);
    void Execute() override;

    // Returns the time since the latest fixed step, as a fraction of a step.
    float NormalizedTimeBetweenFixedFrames() const;

private:
    void DrawHeld(GameEntity& ball, float sinceStep) const;
    void DrawTossed(GameEntity& ball, float sinceStep) const;
    void DrawFlying(GameEntity& ball, float sinceStep) const;

    const Platform::Time& time;
    const GameplayParamsAsset& parameters;
    const Ecs::Group<GameEntity>& held;
    const Ecs::Group<GameEntity>& tossed;
    const Ecs::Group<GameEntity>& flying;
    const Ecs::Group<GameEntity>& rolling;
    const Ecs::Group<GameEntity>& waitingServers;
    const Ecs::Group<GameEntity>& bouncingServers;
    const Ecs::Group<GameEntity>& serversBeforeToss;
    const Ecs::Group<GameEntity>& tosses;
};

}  // namespace Gameplay
