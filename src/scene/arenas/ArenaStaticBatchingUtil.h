#pragma once

#include <vector>

#include "platform/scene/Scene.h"

namespace Utils {

// Merges the meshes of an arena's scenery when the arena starts. Can also rotate the arena, for players on the far side
// of the court. Add this to the arena's root object, which is tagged "GameplayArena".
class ArenaStaticBatchingUtil final : public Platform::Behaviour {
public:
    std::vector<Platform::Ref<Platform::SceneObject>> sceneObjects;

    void Bake();
    // Rotates the arena by 180 degrees if `flip` is set, or back to its original direction.
    void SetFlip(bool flip);

    void OnStart() override { Bake(); }

private:
    bool baked = false;
};

namespace ArenaStaticBatchingSceneExtensions {

// Returns null if the scene doesn't contain an arena.
ArenaStaticBatchingUtil* GetFromScene(const Platform::Scene& scene);
void SetFlip(const Platform::Scene& scene, bool flip);

}  // namespace ArenaStaticBatchingSceneExtensions

}  // namespace Utils
