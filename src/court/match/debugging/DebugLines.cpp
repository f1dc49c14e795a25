/*
 * Collects all lines of a frame as thin strips in a single mesh and draws them together. Draw
 * stores the camera's position, empties the mesh and runs the callback, whose shapes all end up in
 * Line. Line and GetPolygonPoints use the stored position, so shapes belong inside the callback:
 * anything added outside it is cleared by the next Draw.
 */
#include "court/match/debugging/DebugLines.h"

#include <algorithm>
#include <cmath>

#include "platform/scene/SceneObject.h"
#include "stage/Stage.h"

namespace Gameplay {

using Platform::Color;
namespace Mathf = Platform::Mathf;
using Platform::Vector3;

void DebugLines::OnCreated() {
    materials.push_back(Platform::Stage::Of(GetEngine())->assets.CreateMaterial("Unlit"));
    materials.front()->SetColor(Color::White);
}

void DebugLines::Draw(Platform::DrawList& list, const Platform::Camera& camera) {
    eye = camera.Object().transform.Position();
    mesh.Clear();
    draw(*this);
    if (mesh.indices.empty()) return;
    mesh.Changed();
    DrawMesh(list, mesh, {});
}

// Draws a thin strip that faces the camera. The width grows with the distance from the camera, so that all strips look
// equally thin.
void DebugLines::Line(Vector3 from, Vector3 to, Color color) {
    constexpr float WidthByDistance = 0.0018f;
    const Vector3 toEye = eye - (from + to) * 0.5f;
    // The cross product is perpendicular to both the line and the view direction, which turns the
    // strip's flat side to the camera. At a distance of 10, half is 0.009 long, so the strip is
    // 0.018 wide.
    const Vector3 half = Cross(to - from, toEye).Normalized() * (toEye.Magnitude() * WidthByDistance * 0.5f);
    const auto first = static_cast<uint32_t>(mesh.vertices.size());
    for (const Vector3 corner : {from - half, from + half, to - half, to + half}) {
        mesh.vertices.push_back({corner, toEye.Normalized(), {}, color});
    }
    // Two triangles share the diagonal from first to first + 3. The indices start at the current
    // vertex count because all strips share the mesh.
    mesh.indices.insert(mesh.indices.end(), {first, first + 1, first + 3, first, first + 3, first + 2});
}

// The lengths of right and up set the radius. The last line ends at i == points, a full turn,
// which closes the circle.
void DebugLines::Circle(Vector3 center, Vector3 right, Vector3 up, int points, Color color) {
    const auto at = [&](int i) {
        const float angle = 2.0f * Mathf::Pi * static_cast<float>(i) / static_cast<float>(points);
        return center + right * std::cos(angle) + up * std::sin(angle);
    };
    for (int i = 0; i < points; ++i) Line(at(i), at(i + 1), color);
}

void DebugLines::WireSphere(Vector3 center, float radius, Color color) {
    const int points = GetPolygonPoints(center, radius);
    const Vector3 right = Vector3::Right * radius, up = Vector3::Up * radius, forward = Vector3::Forward * radius;
    Circle(center, right, up, points, color);
    Circle(center, up, forward, points, color);
    Circle(center, forward, right, points, color);
}

void DebugLines::RegularPolygon(Vector3 center, int points, float radius, Color color) {
    Circle(center, Vector3::Right * radius, Vector3::Forward * radius, points, color);
}

void DebugLines::WireBox(Vector3 center, Vector3 size, Color color) {
    const auto corner = [&](int i) {
        const auto side = [i](int bit) { return i & bit ? 0.5f : -0.5f; };
        return center + Vector3{size.x * side(1), size.y * side(2), size.z * side(4)};
    };
    // Each bit of i selects a side on one axis. Lines only run from a clear bit to a set one, so
    // each of the 12 edges is drawn once, such as corner 0 to corners 1, 2 and 4.
    for (int i = 0; i < 8; ++i) {
        for (const int bit : {1, 2, 4}) {
            if (!(i & bit)) Line(corner(i), corner(i | bit), color);
        }
    }
}

// For example, a radius of 1 at a distance of 20 gives atan(0.8), about 38.7 degrees, and so 38
// corners. The result stays between 6 and 42, also when the camera is exactly at the position.
int DebugLines::GetPolygonPoints(Vector3 position, float radius) const {
    constexpr float Fineness = 16.0f;
    const float distance = Distance(eye, position);
    const float angle = distance > 0.0f ? std::atan(Fineness * radius / distance) * Mathf::Rad2Deg : 90.0f;
    return std::clamp(Mathf::TruncateToInt(angle), 6, 42);
}

}  // namespace Gameplay
