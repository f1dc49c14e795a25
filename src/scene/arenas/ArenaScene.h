#pragma once

#include "platform/scene/Scene.h"

namespace Utils {

// Builds the arena as a root of a scene: court, net, stands with their spectators, and the sun. It is tagged
// "GameplayArena" and carries an ArenaStaticBatchingUtil; below it are a ShadowProbeUtil, an AudienceTintUtil
// and BlinkLightsUtils. Needs a Stage.
Platform::SceneObject& CreateArena(Platform::Scene& scene);

// Turns the arena of a scene by half a turn, or back, with its sun and the shadows.
void FlipArena(const Platform::Scene& scene, bool flip);

}  // namespace Utils
