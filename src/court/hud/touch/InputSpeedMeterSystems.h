#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Platform {
class Camera;
}

namespace Gameplay {

struct GameConfig;
struct GameRemoteConfig;

// Updates the gauge next to each player. It shows how hard the player swipes, and how much power the stroke loses if
// the ball is difficult to hit.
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
    // Returns how much of the swipe's power is left in the ball's actual flight, from 0 to 1.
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
// Returns the position and scale of a gauge next to its player, so that it's completely in the picture.
MeterPlace PlaceMeter(const Platform::Camera& camera, const MeterOwner& owner);

// Keeps each gauge next to its player and completely in the picture. Distant gauges are drawn larger than perspective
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
