#include "court/presentation/net/NetProjectionMeshController.h"

#include <cmath>

#include "gameplay/simulation/netprojection/NetProjectionCalculatorUtil.h"

namespace Gameplay {

void NetProjectionMeshController::OnCreated() {
    mesh = std::make_shared<Platform::Mesh>("NetProjection");
    Object().Get<Platform::MeshRenderer>()->mesh = mesh;
}

void NetProjectionMeshController::UpdateMesh(const std::vector<Vector3>& points) {
    const auto count = static_cast<uint32_t>(points.size());
    const float net = Object().transform.ToLocal({}).z;
    std::vector<Platform::Vertex> vertices(points.size() * 2);
    std::vector<uint32_t> indices;
    for (uint32_t i = 0; i < count; ++i) {
        const float width = std::abs(points.back().x - points.front().x);
        const float u = width == 0.0f ? 0.0f : std::abs(points[i].x - points.front().x) / width;
        vertices[i] = {.position = points[i], .uv = {u, 1.0f}};
        vertices[i + count] = {.position = {points[i].x, 0.0f, net}, .uv = {u, 0.0f}};
        if (i + 1 < count) indices.insert(indices.end(), {i, i + count, i + 1 + count, i, i + 1 + count, i + 1});
    }
    Show(std::move(vertices), std::move(indices));
}

void NetProjectionMeshController::UpdateClosedMesh(const std::vector<Vector3>& points, const Platform::Rect& inbounds,
                                                   float errorRadius, bool intersection) {
    using namespace NetProjectionCalculatorUtil;
    const auto validArea = GetValidAreadIntersectionPaths(inbounds, errorRadius);
    const FlatMesh flat = GenerateMeshFromPolygons(intersection ? GetNetProjectionIntersectedPolygons(points, validArea)
                                                                : GetNetProjectionDifferencePolygons(points, validArea),
                                                   inbounds);
    std::vector<Platform::Vertex> vertices;
    for (size_t i = 0; i < flat.vertices.size(); ++i) {
        vertices.push_back({.position = flat.vertices[i], .uv = flat.uvs[i]});
    }
    Show(std::move(vertices), flat.indices);
}

void NetProjectionMeshController::Show(std::vector<Platform::Vertex> vertices, std::vector<uint32_t> indices) {
    mesh->vertices = std::move(vertices);
    mesh->indices = std::move(indices);
    mesh->RecalculateNormals();
    mesh->Changed();
}

}  // namespace Gameplay
