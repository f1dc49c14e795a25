#include "scene/arenas/ArenaStaticBatchingUtil.h"

#include <algorithm>

#include "scene/arenas/LocalSpaceToUVUtil.h"
#include "scene/arenas/StaticBatch.h"

using namespace Platform;

namespace Utils {

void ArenaStaticBatchingUtil::Bake() {
    if (std::exchange(baked, true) || sceneObjects.empty()) return;
    std::vector<SceneObject*> objects;
    for (const auto& object : sceneObjects) {
        if (object) objects.push_back(object.Get());
    }
    StaticBatch::Combine(objects, Object());

    std::vector<LocalSpaceToUVUtil*> branches;
    Object().CollectInChildren(branches);
    for (const LocalSpaceToUVUtil* branch : branches) LocalSpaceToUVUtil::ApplyRecursively(branch->Object());
}

void ArenaStaticBatchingUtil::SetFlip(bool flip) {
    Object().transform.SetRotation(flip ? Quaternion{0.0f, 1.0f, 0.0f, 0.0f} : Quaternion{});
}

namespace ArenaStaticBatchingSceneExtensions {

ArenaStaticBatchingUtil* GetFromScene(const Scene& scene) {
    const auto root = std::ranges::find(scene.Roots(), "GameplayArena", [](const auto& object) { return object->tag; });
    return root == scene.Roots().end() ? nullptr : (*root)->Get<ArenaStaticBatchingUtil>();
}

void SetFlip(const Scene& scene, bool flip) {
    if (ArenaStaticBatchingUtil* arena = GetFromScene(scene)) arena->SetFlip(flip);
}

}  // namespace ArenaStaticBatchingSceneExtensions

}  // namespace Utils
