#pragma once

#include "platform/math/Rect.h"
#include "platform/scene/SceneObject.h"
#include "stage/rendering/MeshRenderer.h"

namespace Gameplay {

// The shadow of the net on the court, where no ball can land. Stands on an object with a MeshRenderer.
class NetProjectionMeshController final : public Platform::Behaviour {
    using Vector3 = Platform::Vector3;

public:
    // From the edge of the shadow, as seen from this object, to the net.
    void UpdateMesh(const std::vector<Vector3>& points);
    // The part of the circle around an aim that lies in the outline, or else the rest of it.
    void UpdateClosedMesh(const std::vector<Vector3>& points, const Platform::Rect& inbounds, float errorRadius,
                          bool intersection);

    void OnCreated() override;

private:
    void Show(std::vector<Platform::Vertex> vertices, std::vector<uint32_t> indices);

    std::shared_ptr<Platform::Mesh> mesh;
};

}  // namespace Gameplay
