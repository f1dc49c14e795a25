#pragma once

#include <span>

#include "stage/rendering/Renderer.h"

namespace Utils {

// Draws many static objects with the same materials as one mesh. The objects keep their positions relative to the
// batch's object, which may move and rotate. Each of them is drawn only while it is active.
class StaticBatch final : public Platform::Renderer {
public:
    // Merges the meshes of all objects for which that is possible, and disables the renderers of these objects.
    static void Combine(std::span<Platform::SceneObject* const> objects, Platform::SceneObject& root);

    std::optional<Platform::Bounds> WorldBounds() const override;
    void Draw(Platform::DrawList& list, const Platform::Camera& camera) override;

private:
    struct Piece {
        Platform::Ref<Platform::SceneObject> object;
        Platform::Bounds bounds;  // in the batch's local space
        Platform::Mesh::Part part;
    };

    void Add(Platform::SceneObject& object, const Platform::Mesh& source);

    Platform::Mesh mesh{"StaticBatch"};
    std::vector<Piece> pieces;
    std::vector<Platform::Mesh::Part> seen;
};

}  // namespace Utils
