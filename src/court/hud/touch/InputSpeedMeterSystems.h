#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Platform {
class Camera;
}

namespace Gameplay {

struct GameConfig;
struct GameRemoteConfig;

// Tells the gauge beside each player how hard he swipes, and what the score of the ball takes from it.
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
    // The speed that is left of a swipe, from 0 to 1, as the ball flies.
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
// Where a gauge stands beside its player, within the picture.
MeterPlace PlaceMeter(const Platform::Camera& camera, const MeterOwner& owner);

// Keeps each gauge beside its player and within the picture, as large from near as from afar.
class InputSpeedMeterPositionAndScaleSystem final : public Ecs::IExecuteSystem {
public:
    explicit InputSpeedMeterPositionAndScaleSystem(GameContext& game);
    void Execute() override;

private:
    GameContext& game;
    const Ecs::Group<GameEntity>&meters, &cameras;
};

}  // namespace Gameplay
