#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

struct GameConfig;
class GestureRecognizerController;
class Hosting;
class IScreenProjection;

// What tells a match world of its player's fingers. All of it outlives the world.
struct PlayerControls {
    GestureRecognizerController& gestures;
    const IScreenProjection& camera;
    Hosting& hosting;
};

// Makes inputs of what the local player does on the screen.
class ECSPlayerInputSystems final : public Feature {
public:
    ECSPlayerInputSystems(const PlayerControls& controls, GameConfig& config, Contexts& contexts);
};

// The inputs of one step, each with the tick of its player.
class ECSPlayerInputCreateSystems final : public Feature {
public:
    ECSPlayerInputCreateSystems(const IScreenProjection& camera, const GameConfig& config, Contexts& contexts);
};

}  // namespace Gameplay
