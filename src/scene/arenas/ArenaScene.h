#pragma once

#include "platform/scene/Scene.h"

namespace Utils {

// Builds an arena as a root of a scene: court, net, stands with their spectators, and the sun of a match. It is tagged
// "GameplayArena" and carries an ArenaStaticBatchingUtil; below it are a ShadowProbeUtil, an AudienceTintUtil,
// BlinkLightsUtils, and the Animators of the line referees. Its name is that of its description,
// arenas/NAME/NAME.scene; a DataError tells what is wrong there. Needs a Stage.
Platform::SceneObject& CreateArena(Platform::Scene& scene, const std::string& name = "Seaside");

// Lights the arena of a scene as its description tells for another part of the game, such as the "hub"; what it does
// not tell is lit as in a match.
void LightArena(const Platform::Scene& scene, const std::string& light);

// Lets arenas be loaded as the scenes of their bundles, as ScenePool does it: their files are the descriptions.
void LoadArenasAsScenes(Platform::Engine& engine);

// Turns the arena of a scene by half a turn, or back, with its sun and the shadows.
void FlipArena(const Platform::Scene& scene, bool flip);

}  // namespace Utils
