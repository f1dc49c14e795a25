#pragma once

#include "platform/scene/Scene.h"

namespace Utils {

// Builds an arena from the file arenas/NAME/NAME.scene: the court, the net, the stands with their spectators, and the
// light of a match. Returns its root object, which is tagged "GameplayArena" and has an ArenaStaticBatchingUtil. Below
// it are a ShadowProbeUtil, an AudienceTintUtil, several BlinkLightsUtils, and the Animators of the line referees.
// Throws a DataError if the file is missing or invalid. The engine must have a Stage.
Platform::SceneObject& CreateArena(Platform::Scene& scene, const std::string& name = "Seaside");

// Lights a scene's arena in the way that is defined for this part of the game, such as the "hub". If the arena has no
// such light, uses the light of a match.
void LightArena(const Platform::Scene& scene, const std::string& light);

// Enables the engine to load arenas as scenes from their bundles. Call this before using a ScenePool.
void LoadArenasAsScenes(Platform::Engine& engine);

// Rotates a scene's arena by 180 degrees if `flip` is set, or back to its original direction. Also updates its light
// and shadows.
void FlipArena(const Platform::Scene& scene, bool flip);

}  // namespace Utils
