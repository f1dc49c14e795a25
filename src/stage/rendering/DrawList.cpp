#include "stage/rendering/DrawList.h"

#include <algorithm>
#include <tuple>

namespace Platform {

const std::vector<const DrawCall*>& DrawList::Sort(const Matrix4x4& worldToCamera) {
    keyed.clear();
    for (const DrawCall& call : calls) {
        const int queue = call.material->queue;
        float distance = 0.0f;
        if (queue < RenderQueue::Overlay) {
            const Vector3 center = call.objectToWorld.MultiplyPoint3x4(call.mesh->bounds.center);
            distance = worldToCamera.MultiplyPoint3x4(center).z;
            if (queue >= RenderQueue::Transparent) distance = -distance;
        }
        keyed.push_back({{queue, call.order, distance, keyed.size()}, &call});
    }
    std::ranges::sort(keyed, [](const auto& a, const auto& b) {
        return std::tie(a.first.queue, a.first.order, a.first.distance, a.first.number) <
               std::tie(b.first.queue, b.first.order, b.first.distance, b.first.number);
    });
    sorted.clear();
    for (const auto& [key, call] : keyed) sorted.push_back(call);
    return sorted;
}

}  // namespace Platform
