#include "scene/arenas/LocalSpaceToUVUtil.h"

#include "stage/rendering/MeshRenderer.h"

using namespace Platform;

namespace Utils {

void LocalSpaceToUVUtil::ApplyRecursively(const SceneObject& object) {
    auto* renderer = object.Get<MeshRenderer>();
    if (renderer && renderer->mesh && renderer->mesh->vertices.size() == 4) {
        auto mesh = std::make_shared<Mesh>(renderer->mesh->name);
        for (const Vertex& vertex : renderer->mesh->vertices) {
            mesh->vertices.push_back({vertex.position, object.transform.Position(), vertex.uv});
        }
        mesh->indices = renderer->mesh->indices;
        mesh->Changed();
        renderer->mesh = std::move(mesh);
    }
    for (const auto& child : object.Children()) ApplyRecursively(*child);
}

}  // namespace Utils
