#pragma once

#include <span>

#include "stage/rendering/Renderer.h"

namespace Utils {

// Draws many objects with the same materials as a single merged mesh. The objects can't move individually, but they
// move and rotate together with the batch. Each of them is drawn only while it is active.
class StaticBatch final : public Platform::Renderer {
public:
    // Merges the meshes of the objects, as far as possible, and disables the renderers of the merged objects.
    static void Combine(std::span<Platform::SceneObject* const> objects, Platform::SceneObject& root);

    std::optional<Platform::Bounds> WorldBounds() const override;
    void Draw(Platform::DrawList& list, const Platform::Camera& camera) override;

private:
    struct Piece {
        Platform::Ref<Platform::SceneObject> object;
        Platform::Bounds bounds;  // relative to the batch's object
        Platform::Mesh::Part part;
    };

    void Add(Platform::SceneObject& object, const Platform::Mesh& source);

    Platform::Mesh mesh{"StaticBatch"};
    std::vector<Piece> pieces;
    std::vector<Platform::Mesh::Part> seen;
};

}  // namespace Utils
