#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "platform/math/Color.h"
#include "platform/math/Matrix4x4.h"
#include "stage/rendering/GpuObject.h"

namespace Platform {

struct Vertex {
    Vector3 position{};
    Vector3 normal{};
    Vector2 uv{};
    Color32 color{255, 255, 255, 255};
};

// The bones that move a vertex, at most four. Their weights add up to 255.
struct BoneWeights {
    uint8_t bones[4] = {0, 0, 0, 0};
    uint8_t weights[4] = {255, 0, 0, 0};
};

struct Bounds {
    Vector3 center;
    Vector3 extents;

    static Bounds Of(const std::vector<Vertex>& vertices);
    // Returns the axis-aligned bounding box of this box after its transformation by the matrix.
    Bounds Transformed(const Matrix4x4& matrix) const;
};

// A mesh of triangles. A triangle is only visible from the side on which its corners are in clockwise order. You can
// change the mesh's vertices and other lists at any time, even in every frame, but must call Changed afterwards.
class Mesh {
public:
    explicit Mesh(std::string name) : name(std::move(name)) {}

    // A range of triangles that has its own material.
    struct Part {
        uint32_t firstIndex = 0;
        uint32_t indexCount = 0;
    };

    std::string name;
    std::vector<Vertex> vertices;
    std::vector<uint32_t> indices;
    std::vector<Part> parts;  // if empty, the whole mesh is a single part
    std::vector<BoneWeights> skin;
    std::vector<Matrix4x4> bindPoses;  // for each bone: matrix from the mesh's space to the bone's
    Bounds bounds;

    // Call this after changing any of the lists above. Also recalculates the bounds, unless `keepBounds` is true.
    void Changed(bool keepBounds = false);
    void RecalculateNormals();
    void Clear();

    size_t PartCount() const { return parts.empty() ? 1 : parts.size(); }
    Part GetPart(size_t index) const {
        return parts.empty() ? Part{0, static_cast<uint32_t>(indices.size())} : parts[index];
    }
    uint32_t Version() const { return version; }

    mutable std::unique_ptr<GpuObject> gpu;

private:
    uint32_t version = 0;
};

}  // namespace Platform
