#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Platform {
class Camera;
}

namespace Gameplay {

struct GameConfig;
struct GameRemoteConfig;

// Updates the gauge next to each player. The gauge shows the power of the player's swipe, and how much of this power
// the stroke loses because the ball is difficult to hit.
class InputSpeedMeterVisibilitySystem final : public Ecs::IExecuteSystem {
public:
    InputSpeedMeterVisibilitySystem(const GameRemoteConfig& remoteConfig, GameContext& game,
                                    GameStateContext& gameState, const GameConfig& config);
    void Execute() override;

private:
    struct Stroke {
        Platform::Vector3 from, target, velocity;
        float maxShotSpeed;
    };
    void ShowSavedStrokes() const;
    void ShowStrokes() const;
    void Hide(GameEntity& meter) const;
    // Returns the actual power of a stroke, from 0 to 1. It can be lower than the power of the player's swipe, because
    // difficult balls can't be hit as hard.
    float GetNssFromStrokingWithPowerDump(const Stroke& stroke, const GameStateEntity& court) const;

    const GameConfig& config;
    const float maxTimeToLand;
    GameContext& game;
    const Ecs::Group<GameEntity>&aiming, &stroking, &doneStroking, &savedStrokes, &meters, &ballScores;
    const Ecs::Group<GameStateEntity>&courts, &newRallies;
};

class ECSInputSpeedMeterSystems final : public Feature {
public:
    ECSInputSpeedMeterSystems(const GameRemoteConfig& remoteConfig, Contexts& contexts, const GameConfig& config);
};

struct MeterOwner {
    Platform::Vector3 position;
    float height, reach;
};
struct MeterPlace {
    Platform::Vector3 position;
    float scale;
};
// Returns a position and scale at which the gauge is next to its player and completely on the screen.
MeterPlace PlaceMeter(const Platform::Camera& camera, const MeterOwner& owner);

// Keeps each gauge next to its player and completely on the screen. Also makes distant gauges larger than perspective
// would make them.
class InputSpeedMeterPositionAndScaleSystem final : public Ecs::IExecuteSystem {
public:
    explicit InputSpeedMeterPositionAndScaleSystem(GameContext& game);
    void Execute() override;

private:
    GameContext& game;
    const Ecs::Group<GameEntity>&meters, &cameras;
};

}  // namespace Gameplay
