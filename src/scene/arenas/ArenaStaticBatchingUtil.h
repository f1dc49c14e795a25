#pragma once

#include <vector>

#include "platform/scene/Scene.h"

namespace Utils {

// On the root of an arena, which is tagged "GameplayArena": merges its scenery when it starts, and turns it
// for players on the far side.
class ArenaStaticBatchingUtil final : public Platform::Behaviour {
public:
    std::vector<Platform::Ref<Platform::SceneObject>> sceneObjects;

    void Bake();
    // By half a turn, or back to how it was made.
    void SetFlip(bool flip);

    void OnStart() override { Bake(); }

private:
    bool baked = false;
};

namespace ArenaStaticBatchingSceneExtensions {

// None when the scene has no arena.
ArenaStaticBatchingUtil* GetFromScene(const Platform::Scene& scene);
void SetFlip(const Platform::Scene& scene, bool flip);

}  // namespace ArenaStaticBatchingSceneExtensions

}  // namespace Utils
