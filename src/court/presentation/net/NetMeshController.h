#pragma once

#include "platform/scene/SceneObject.h"
#include "stage/physics/Collider.h"

namespace Gameplay {

class TennisCourtPropertiesAsset;

// The net that things run into.
class NetMeshController final : public Platform::Behaviour {
public:
    // Seen from both sides.
    static std::shared_ptr<Platform::Mesh> GenerateNetMesh(const TennisCourtPropertiesAsset& court);
    void SetNetMesh(std::shared_ptr<const Platform::Mesh> mesh);

private:
    Platform::Ref<Platform::MeshCollider> meshCollider;
};

}  // namespace Gameplay
