#include "court/presentation/net/NetMeshController.h"

#include "gameplay/simulation/court/TennisCourtPropertiesAsset.h"

namespace Gameplay {

std::shared_ptr<Platform::Mesh> NetMeshController::GenerateNetMesh(const TennisCourtPropertiesAsset& court) {
    const Vector3 deuce = court.GetVisibleNetMeshDeucePoint(), ad = court.GetVisibleNetMeshAdPoint();
    auto mesh = std::make_shared<Platform::Mesh>("Net");
    for (const Vector3 corner :
         {Vector3{deuce.x, 0.0f, deuce.z}, deuce, court.GetNetCenterPoint(), ad, Vector3{ad.x, 0.0f, ad.z}}) {
        mesh->vertices.push_back({.position = corner});
    }
    mesh->indices = {2, 1, 0, 4, 3, 2, 2, 0, 4, 0, 1, 2, 2, 3, 4, 4, 0, 2};
    mesh->RecalculateNormals();
    mesh->Changed();
    return mesh;
}

void NetMeshController::SetNetMesh(std::shared_ptr<const Platform::Mesh> mesh) {
    if (meshCollider) Platform::SceneObject::Destroy(*meshCollider);
    meshCollider = &Object().Add<Platform::MeshCollider>(std::move(mesh));
}

}  // namespace Gameplay
