#pragma once

#include "platform/scene/Transform.h"
#include "stage/rendering/Renderer.h"

namespace Platform {

// Draws a mesh at the position of its scene object.
class MeshRenderer : public Renderer {
public:
    MeshRenderer() = default;
    MeshRenderer(std::shared_ptr<const Mesh> mesh, std::shared_ptr<Material> material) : mesh(std::move(mesh)) {
        materials.push_back(std::move(material));
    }

    std::shared_ptr<const Mesh> mesh;

    std::optional<Bounds> WorldBounds() const override;
    void Draw(DrawList& list, const Camera& camera) override;
};

// Returns the matrix from the local space of a scene object to world space.
Matrix4x4 LocalToWorld(const Transform& transform);

}  // namespace Platform
