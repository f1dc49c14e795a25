#pragma once

#include <memory>

#include "platform/scene/SceneObject.h"
#include "stage/rendering/Texture.h"

namespace Utils {

// Tints spectators with the light of the stand in which they sit, once at the start. Belongs on their parent object. A
// short ray backwards from each renderer below it looks for a MeshCollider, and reads the stand's lightmap at the point
// that it hits. A value of 0.5 in the lightmap leaves the spectators' colours unchanged.
class AudienceTintUtil final : public Platform::Behaviour {
public:
    float upOffset = 1.0f;  // height above the spectators at which the rays start
    float rayCastDist = 1.0f;
    Platform::Ref<Platform::SceneObject> collidersToEnable;  // enabled only while the colours are assigned
    std::shared_ptr<const Platform::Texture> lightmap;

    void AssignColorFromLightmaps();
    // Restores the spectators' own colours.
    void ClearTintColors();

    void OnStart() override { AssignColorFromLightmaps(); }
};

}  // namespace Utils
