#pragma once

#include <memory>

#include "platform/scene/SceneObject.h"
#include "stage/rendering/Texture.h"

namespace Utils {

// On the root of the spectators: gives them the light of the stand that they sit in, once, when it starts.
// Each looks a little way behind itself for a MeshCollider, whose texture coordinates lead into the stand's
// lightmap. Half of a full colour there leaves a spectator as he is.
class AudienceTintUtil final : public Platform::Behaviour {
public:
    float upOffset = 1.0f;  // how far above their places they look
    float rayCastDist = 1.0f;
    Platform::Ref<Platform::SceneObject> collidersToEnable;  // which are needed for this alone
    std::shared_ptr<const Platform::Texture> lightmap;

    void AssignColorFromLightmaps();
    // Gives them their own colours back.
    void ClearTintColors();

    void OnStart() override { AssignColorFromLightmaps(); }
};

}  // namespace Utils
