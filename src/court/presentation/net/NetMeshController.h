#pragma once

#include "platform/scene/SceneObject.h"
#include "stage/physics/Collider.h"

namespace Gameplay {

class TennisCourtPropertiesAsset;

// The collider of the net.
class NetMeshController final : public Platform::Behaviour {
public:
    // Creates a mesh with triangles on both sides of the net.
    static std::shared_ptr<Platform::Mesh> GenerateNetMesh(const TennisCourtPropertiesAsset& court);
    void SetNetMesh(std::shared_ptr<const Platform::Mesh> mesh);

private:
    Platform::Ref<Platform::MeshCollider> meshCollider;
};

}  // namespace Gameplay
