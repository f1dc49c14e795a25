#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"
#include "platform/loop/Time.h"

namespace Gameplay {

class BallPhysicsController;
class CharacterVisual;
class GameplayParamsAsset;

// Puts the ball where it is to be seen in each frame: into the server's hand, on its way to the ground and back while
// he waits, on its toss, on its flight between two steps of the match, and after the rally where it rolls.
class ECSBallMovementVisualSystem final : public Ecs::IExecuteSystem {
public:
    ECSBallMovementVisualSystem(const Platform::Time& time, GameContext& game,
                                const GameplayParamsAsset& gameplayParameters);
    void Execute() override;

    // How far the frame lies behind the latest step, in steps.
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
