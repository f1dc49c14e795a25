#pragma once

#include <optional>
#include <span>
#include <vector>

#include "platform/math/Rect.h"
#include "stage/rendering/Material.h"
#include "stage/rendering/Mesh.h"

namespace Platform {

// Describes how to draw one part of a mesh. All pointers must stay valid until the camera has finished its picture.
struct DrawCall {
    const Mesh* mesh = nullptr;
    Mesh::Part part;
    const Material* material = nullptr;
    const ShaderValues* values = nullptr;  // override the material's values
    const ShaderValues* light = nullptr;   // used for values that the material doesn't set; added by DrawList
    Matrix4x4 objectToWorld;
    std::span<const Matrix4x4> bones;  // matrices from the mesh to world space; empty for a rigid mesh
    // Sets the drawing order within a render queue. Smaller numbers are drawn first, no matter how far away the objects
    // are.
    int order = 0;
    // If set, nothing is drawn outside this rectangle. It is in pixels of the target.
    std::optional<Rect> clip;
    int pass = AllPasses;

    static constexpr int AllPasses = -1;
};

// The draw calls of a single camera. The list sorts them before they are drawn.
class DrawList {
public:
    const ShaderValues* light = nullptr;  // the light for all calls that are added next

    void Add(const DrawCall& call) {
        calls.push_back(call);
        calls.back().light = light;
    }
    void Clear() {
        calls.clear();
        sorted.clear();
    }
    // Returns the calls in the order in which they must be drawn: sorted by render queue, then by `order`, then by
    // distance. Opaque objects are drawn from front to back, transparent ones from back to front. Overlays aren't
    // sorted by distance. Equal calls keep the order in which they were added.
    const std::vector<const DrawCall*>& Sort(const Matrix4x4& worldToCamera);

private:
    struct Key {
        int queue, order;
        float distance;
        size_t number;  // number of calls that were added before this one
    };

    std::vector<DrawCall> calls;
    std::vector<std::pair<Key, const DrawCall*>> keyed;
    std::vector<const DrawCall*> sorted;
};

}  // namespace Platform
