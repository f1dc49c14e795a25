#pragma once

#include <memory>

#include "platform/scene/SceneObject.h"
#include "stage/rendering/Texture.h"

namespace Utils {

// Tints the spectators, which are descendants of its object, with the light of the stand in which they sit. Does this
// once, at the start. To find the light, it casts a short ray backwards from each spectator. Where the ray hits a
// MeshCollider, it reads the stand's lightmap. A value of 0.5 in the lightmap leaves the spectator's colours unchanged.
class AudienceTintUtil final : public Platform::Behaviour {
public:
    float upOffset = 1.0f;  // how far above the spectators the rays start
    float rayCastDist = 1.0f;
    // The colliders below this object are enabled only while the rays are cast.
    Platform::Ref<Platform::SceneObject> collidersToEnable;
    std::shared_ptr<const Platform::Texture> lightmap;

    void AssignColorFromLightmaps();
    // Restores the spectators' own colours.
    void ClearTintColors();

    void OnStart() override { AssignColorFromLightmaps(); }
};

}  // namespace Utils
