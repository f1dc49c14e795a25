#pragma once

#include "platform/scene/Scene.h"

namespace Utils {

// Builds an arena from arenas/NAME/NAME.scene: the court, the net, the stands with their spectators, and the light of a
// match. The returned object is tagged "GameplayArena" and has an ArenaStaticBatchingUtil. Below it are a
// ShadowProbeUtil, an AudienceTintUtil, several BlinkLightsUtils, and the Animators of the line referees. Throws a
// DataError if the file is missing or invalid. Needs a Stage.
Platform::SceneObject& CreateArena(Platform::Scene& scene, const std::string& name = "Seaside");

// Lights a scene's arena for another part of the game, such as the "hub". If the arena has no light of this name, it
// gets the light of a match.
void LightArena(const Platform::Scene& scene, const std::string& light);

// Lets the engine load arenas as scenes from their bundles, which ScenePool needs.
void LoadArenasAsScenes(Platform::Engine& engine);

// Rotates a scene's arena by 180 degrees, or back, and updates its light and shadows.
void FlipArena(const Platform::Scene& scene, bool flip);

}  // namespace Utils
