#pragma once

#include <span>

#include "stage/rendering/Renderer.h"

namespace Utils {

// Draws many unmoving objects that share their materials as one mesh. Each keeps its place on the batch's
// object, which may move and turn with all of them, and is seen only while its own object is active.
class StaticBatch final : public Platform::Renderer {
public:
    // Merges what can be merged of the objects' meshes, and draws it in place of their own renderers.
    static void Combine(std::span<Platform::SceneObject* const> objects, Platform::SceneObject& root);

    std::optional<Platform::Bounds> WorldBounds() const override;
    void Draw(Platform::DrawList& list, const Platform::Camera& camera) override;

private:
    struct Piece {
        Platform::Ref<Platform::SceneObject> object;
        Platform::Bounds bounds;  // in the batch's space
        Platform::Mesh::Part part;
    };

    void Add(Platform::SceneObject& object, const Platform::Mesh& source);

    Platform::Mesh mesh{"StaticBatch"};
    std::vector<Piece> pieces;
    std::vector<Platform::Mesh::Part> seen;
};

}  // namespace Utils
