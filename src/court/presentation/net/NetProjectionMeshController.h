#pragma once

#include "platform/math/Rect.h"
#include "platform/scene/SceneObject.h"
#include "stage/rendering/MeshRenderer.h"

namespace Gameplay {

// Draws the part of the court that the player's stroke can't reach, because the net is in the way. Needs a MeshRenderer
// on the same object.
class NetProjectionMeshController final : public Platform::Behaviour {
    using Vector3 = Platform::Vector3;

public:
    // Fills the area between the net and `points`, which are the area's far edge in this object's local space.
    void UpdateMesh(const std::vector<Vector3>& points);
    // Draws a part of the error circle, which is the area where the stroke may land. If `intersection` is true, draws
    // what is in bounds and inside the outline `points`. Otherwise, draws what is in bounds and outside the outline.
    void UpdateClosedMesh(const std::vector<Vector3>& points, const Platform::Rect& inbounds, float errorRadius,
                          bool intersection);

    void OnCreated() override;

private:
    void Show(std::vector<Platform::Vertex> vertices, std::vector<uint32_t> indices);

    std::shared_ptr<Platform::Mesh> mesh;
};

}  // namespace Gameplay
