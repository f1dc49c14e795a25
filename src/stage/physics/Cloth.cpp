/*
 * Simulates a net as a single bulge whose depth acts like a damped spring. Enabling it replaces
 * the mesh with a finer one. In each frame, Press looks for a collider that touches or has crossed
 * the net and sets the bulge directly; if none does, the spring moves the bulge back. The result
 * goes to the shader as "_Push", so the vertices themselves stay unchanged.
 */
#include "stage/physics/Cloth.h"

#include <cmath>

#include "platform/loop/Engine.h"
#include "stage/rendering/MeshRenderer.h"

namespace Platform {

namespace {

// Divides the triangles of a mesh into smaller ones, so that the surface can bend. No edge is longer than longestEdge
// afterwards.
std::shared_ptr<const Mesh> Refine(const Mesh& mesh, float longestEdge) {
    float longest = 0.0f;
    for (size_t i = 0; i < mesh.indices.size(); ++i) {
        // The third corner of a triangle is joined to its first one, so the index goes back by two
        // there.
        const size_t next = i % 3 == 2 ? i - 2 : i + 1;
        longest = std::max(
            longest, Distance(mesh.vertices[mesh.indices[i]].position, mesh.vertices[mesh.indices[next]].position));
    }
    // All triangles use the same number of strips, so that neighbours divide a shared edge at the
    // same points and no gaps open. If the longest edge is 1 and the limit is 0.16, there are 7
    // strips, and each triangle becomes 49.
    const int strips = std::max(1, Mathf::CeilToInt(longest / longestEdge));
    auto refined = std::make_shared<Mesh>(mesh.name);
    for (size_t i = 0; i + 2 < mesh.indices.size(); i += 3) {
        const Vertex &a = mesh.vertices[mesh.indices[i]], &b = mesh.vertices[mesh.indices[i + 1]],
                     &c = mesh.vertices[mesh.indices[i + 2]];
        const auto first = static_cast<uint32_t>(refined->vertices.size());
        for (int row = 0; row <= strips; ++row) {
            for (int column = 0; column <= row; ++column) {
                // Row 0 is corner a, and the last row is the edge from b to c. The columns move
                // along each row from b's side to c's side.
                const float toB = static_cast<float>(row - column) / static_cast<float>(strips);
                const float toC = static_cast<float>(column) / static_cast<float>(strips);
                Vertex& made = refined->vertices.emplace_back(a);
                made.position += (b.position - a.position) * toB + (c.position - a.position) * toC;
                made.uv = made.uv + (b.uv - a.uv) * toB + (c.uv - a.uv) * toC;
            }
        }
        // Row r has r + 1 vertices, so r * (r + 1) / 2 vertices come before it. Row 2, column 1 is
        // therefore vertex 4.
        const auto at = [&](int row, int column) {
            return first + static_cast<uint32_t>(row * (row + 1) / 2 + column);
        };
        for (int row = 0; row < strips; ++row) {
            for (int column = 0; column <= row; ++column) {
                refined->indices.insert(refined->indices.end(),
                                        {at(row, column), at(row + 1, column), at(row + 1, column + 1)});
                if (column == row) continue;
                refined->indices.insert(refined->indices.end(),
                                        {at(row, column), at(row + 1, column + 1), at(row, column + 1)});
            }
        }
    }
    refined->Changed();
    // Leaves room for the bulge, which isn't part of the vertex positions.
    refined->bounds.extents.z += 0.5f;
    return refined;
}

}  // namespace

void Cloth::OnEnabled() {
    auto* renderer = Object().Get<MeshRenderer>();
    if (!renderer || !renderer->mesh || refined) return;
    refined = true;
    renderer->mesh = Refine(*renderer->mesh, 0.16f);
}

// Flattens the net and forgets the collider's position. The mesh stays refined, so `refined` isn't
// reset.
void Cloth::OnDisabled() {
    place.z = velocity = 0.0f;
    hasBefore = false;
    if (auto* renderer = Object().Get<MeshRenderer>()) renderer->values.Remove("_Push");
}

void Cloth::Press(const Collider& collider) {
    const Bounds around = collider.WorldBounds();
    const Vector3 now = Object().transform.ToLocal(around.center);
    const Vector3 last = std::exchange(before, now);
    // The side from which the collider comes is the sign of its previous z, so the first sighting
    // only records a position.
    if (!std::exchange(hasBefore, true) || last.z == 0.0f) return;
    const Bounds cloth = Object().Get<MeshRenderer>()->mesh->bounds;
    const float radius = around.extents.x, side = last.z > 0.0f ? 1.0f : -1.0f;
    const bool within = std::abs(now.x - cloth.center.x) < cloth.extents.x &&
                        std::abs(now.y - cloth.center.y) < cloth.extents.y + radius;
    // Ignore the collider if it neither touches the net nor has passed through it since the last frame.
    if (!within || now.z * side >= radius) return;
    pressed = true;
    // With side 1, radius 0.1 and give 0.45, a centre at z = -0.2 pushes the net to -0.3, and one
    // at -0.5 only to -0.45.
    place = {now.x, now.y, side * std::max(now.z * side - radius, -give)};
    velocity = 0.0f;
    // Remember from which side the collider came, because it might already be on the other side.
    before.z = side * std::max(std::abs(now.z), 1e-4f);
    // Beyond the greatest depth, the net lets go: the next frame only records the position, so the
    // spring takes over.
    if (now.z * side < -give) hasBefore = false;
}

void Cloth::OnLateFrame() {
    // The damping is far below 2 * sqrt(180), about 26.8, so the net swings a few times before it
    // rests.
    constexpr float Stiffness = 180.0f, Damping = 7.0f;
    auto* renderer = Object().Get<MeshRenderer>();
    if (!renderer) return;
    pressed = false;
    bool touched = false;
    for (const Ref<Collider>& collider : colliders) {
        if (!collider || !collider->IsRunning()) continue;
        touched = true;
        Press(*collider);
    }
    if (!touched) hasBefore = false;
    if (!pressed) {
        // A long frame is cut to 1/30 s, because large steps could make the spring overshoot more
        // and more.
        const float delta = std::min(GetEngine().time.deltaTime, 1.0f / 30.0f);
        velocity += (-place.z * Stiffness - velocity * Damping) * delta;
        place.z += velocity * delta;
    }
    renderer->values.Set("_Push", Vector4{place.x, place.y, place.z, reach});
}

}  // namespace Platform
