#include "scene/arenas/RuntimeBatchingUtil.h"

#include "scene/arenas/StaticBatch.h"

using Platform::SceneObject;

namespace Utils {

namespace {

void CollectBelow(const SceneObject& parent, std::vector<SceneObject*>& found) {
    for (const auto& child : parent.Children()) {
        found.push_back(child.get());
        CollectBelow(*child, found);
    }
}

}  // namespace

void RuntimeBatchingUtil::OnStart() {
    for (const auto& parent : groupParents) {
        if (!parent) continue;
        std::vector<SceneObject*> objects;
        CollectBelow(*parent, objects);
        StaticBatch::Combine(objects, *parent);
    }
}

}  // namespace Utils
