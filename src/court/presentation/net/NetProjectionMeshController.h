#pragma once

#include "platform/math/Rect.h"
#include "platform/scene/SceneObject.h"
#include "stage/rendering/MeshRenderer.h"

namespace Gameplay {

// The area behind the net where no ball can land, because the net is in the way. The object also needs a MeshRenderer.
class NetProjectionMeshController final : public Platform::Behaviour {
    using Vector3 = Platform::Vector3;

public:
    // Fills the area between these points and the net. The points are the area's far edge, in this object's space.
    void UpdateMesh(const std::vector<Vector3>& points);
    // Draws the part of the error circle around an aim that is inside the outline, or the part outside if intersection
    // is false.
    void UpdateClosedMesh(const std::vector<Vector3>& points, const Platform::Rect& inbounds, float errorRadius,
                          bool intersection);

    void OnCreated() override;

private:
    void Show(std::vector<Platform::Vertex> vertices, std::vector<uint32_t> indices);

    std::shared_ptr<Platform::Mesh> mesh;
};

}  // namespace Gameplay
