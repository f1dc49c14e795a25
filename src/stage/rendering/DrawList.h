#pragma once

#include <optional>
#include <span>
#include <vector>

#include "platform/math/Rect.h"
#include "stage/rendering/Material.h"
#include "stage/rendering/Mesh.h"

namespace Platform {

// Describes how to draw one part of a mesh. The pointers must stay valid until the camera has drawn its picture.
struct DrawCall {
    const Mesh* mesh = nullptr;
    Mesh::Part part;
    const Material* material = nullptr;
    const ShaderValues* values = nullptr;  // override the material's values
    const ShaderValues* light = nullptr;   // for values that the material doesn't set; DrawList fills this in
    Matrix4x4 objectToWorld;
    std::span<const Matrix4x4> bones;  // transform the mesh's vertices to world space; empty for a rigid mesh
    // Within a render queue, calls with a smaller order are drawn first, whatever their distance.
    int order = 0;
    // If set, only pixels inside this rectangle of the target are drawn.
    std::optional<Rect> clip;
    int pass = AllPasses;

    static constexpr int AllPasses = -1;
};

// Contains everything that one camera draws, and sorts it.
class DrawList {
public:
    const ShaderValues* light = nullptr;  // used for all calls that are added from now on

    void Add(const DrawCall& call) {
        calls.push_back(call);
        calls.back().light = light;
    }
    void Clear() {
        calls.clear();
        sorted.clear();
    }
    // Returns the calls in drawing order: sorted by queue, then by order, then by distance. Opaque objects are drawn
    // from front to back, transparent ones from back to front. Overlays and calls that are otherwise equal keep the
    // order in which they were added.
    const std::vector<const DrawCall*>& Sort(const Matrix4x4& worldToCamera);

private:
    struct Key {
        int queue, order;
        float distance;
        size_t number;  // counts the calls in the order in which they were added
    };

    std::vector<DrawCall> calls;
    std::vector<std::pair<Key, const DrawCall*>> keyed;
    std::vector<const DrawCall*> sorted;
};

}  // namespace Platform
