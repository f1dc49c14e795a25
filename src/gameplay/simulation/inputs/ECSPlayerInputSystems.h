#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

struct GameConfig;
class GestureRecognizerController;
class Hosting;
class IScreenProjection;

// The objects through which a player controls a match. They must outlive the match's systems.
struct PlayerControls {
    GestureRecognizerController& gestures;
    const IScreenProjection& camera;
    Hosting& hosting;
};

// Turns the local player's touches on the screen into inputs for the match.
class ECSPlayerInputSystems final : public Feature {
public:
    ECSPlayerInputSystems(const PlayerControls& controls, GameConfig& config, Contexts& contexts);
};

// Creates the player's inputs for one step. Each input takes effect in the player's current tick.
class ECSPlayerInputCreateSystems final : public Feature {
public:
    ECSPlayerInputCreateSystems(const IScreenProjection& camera, const GameConfig& config, Contexts& contexts);
};

}  // namespace Gameplay
