#pragma once

#include "platform/scene/SceneObject.h"
#include "stage/physics/Collider.h"

namespace Gameplay {

class TennisCourtPropertiesAsset;

// The net's collider, off which balls bounce.
class NetMeshController final : public Platform::Behaviour {
public:
    // Creates the net's mesh, which has triangles on both sides, so that it stops balls from both directions.
    static std::shared_ptr<Platform::Mesh> GenerateNetMesh(const TennisCourtPropertiesAsset& court);
    void SetNetMesh(std::shared_ptr<const Platform::Mesh> mesh);

private:
    Platform::Ref<Platform::MeshCollider> meshCollider;
};

}  // namespace Gameplay
