#pragma once

#include <optional>
#include <span>
#include <vector>

#include "platform/math/Rect.h"
#include "stage/rendering/Material.h"
#include "stage/rendering/Mesh.h"

namespace Platform {

// One mesh part to draw. What it points to must last until the camera has drawn its picture.
struct DrawCall {
    const Mesh* mesh = nullptr;
    Mesh::Part part;
    const Material* material = nullptr;
    const ShaderValues* values = nullptr;  // win over the material's
    const ShaderValues* light = nullptr;   // what the material does not say itself; set by the list
    Matrix4x4 objectToWorld;
    std::span<const Matrix4x4> bones;  // from the mesh's space into the world's; empty for a rigid mesh
    // Within a queue smaller orders are drawn first, whatever their distance.
    int order = 0;
    // Pixels outside this rectangle of the target stay as they are.
    std::optional<Rect> clip;
    int pass = AllPasses;

    static constexpr int AllPasses = -1;
};

// What one camera draws, in the order in which it is drawn.
class DrawList {
public:
    const ShaderValues* light = nullptr;  // of the calls that follow

    void Add(const DrawCall& call) {
        calls.push_back(call);
        calls.back().light = light;
    }
    void Clear() {
        calls.clear();
        sorted.clear();
    }
    // By queue, then by order; then opaque things from front to back, transparent ones from back to front, and
    // what is still equal as it was added. Overlays keep the order in which they were added.
    const std::vector<const DrawCall*>& Sort(const Matrix4x4& worldToCamera);

private:
    struct Key {
        int queue, order;
        float distance;
        size_t number;  // as it was added
    };

    std::vector<DrawCall> calls;
    std::vector<std::pair<Key, const DrawCall*>> keyed;
    std::vector<const DrawCall*> sorted;
};

}  // namespace Platform
