#include "scene/arenas/ArenaColliders.h"

#include "platform/scene/Layers.h"
#include "stage/physics/Collider.h"
#include "stage/rendering/MeshRenderer.h"

using namespace Platform;

namespace Utils {

namespace {

SceneObject& AddBox(SceneObject& parent, const char* name, Vector3 center, Vector3 size) {
    SceneObject& object = parent.CreateChild(name);
    auto& box = object.Add<BoxCollider>(size, center);
    box.restitution = 1.0f;  // so that only the ball's restitution decides how it bounces
    return object;
}

}  // namespace

void AddArenaColliders(SceneObject& arena) {
    constexpr float Thickness = 1.0f, WallHeight = 6.0f;
    const Vector3 half = arena.Find("Ground")->Get<MeshRenderer>()->mesh->bounds.extents;
    SceneObject& colliders = arena.CreateChild("Colliders");
    SceneObject& ground =
        AddBox(colliders, "GroundCollider", {0.0f, -0.5f * Thickness, 0.0f}, {2.0f * half.x, Thickness, 2.0f * half.z});
    ground.tag = "Ground";
    ground.layer = Layers::InputGround;
    for (const float side : {-1.0f, 1.0f}) {
        // Extend the walls far below the ground. Otherwise, a fast ball that has rolled into a wall could be pushed
        // under the wall and out of the arena.
        AddBox(colliders, "Wall", {side * (half.x + 0.5f * Thickness), 0.0f, 0.0f},
               {Thickness, 2.0f * WallHeight, 2.0f * half.z});
        AddBox(colliders, "Wall", {0.0f, 0.0f, side * (half.z + 0.5f * Thickness)},
               {2.0f * half.x, 2.0f * WallHeight, Thickness});
        AddBox(colliders, "Bench", {-7.2f, 0.45f, side * 3.2f}, {0.6f, 0.9f, 2.0f});
    }
    AddBox(colliders, "UmpireChair", {-7.0f, 1.1f, 0.0f}, {0.8f, 2.2f, 0.8f});
}

}  // namespace Utils
