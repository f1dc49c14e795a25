#include "court/presentation/ball/physics/BallPhysicsController.h"

#include "platform/loop/Engine.h"
#include "platform/scene/SceneObject.h"
#include "stage/physics/PhysicsWorld.h"

namespace Gameplay {

using Platform::Vector3;

namespace {

// If the ball has passed through a wall in the latest step, returns a position in front of that wall. Otherwise returns
// `position`. This is needed because the ball's calculated path ignores walls.
Vector3 BeforeWalls(const Platform::Engine& engine, Vector3 position, Vector3 velocity) {
    constexpr float Apart = 0.1f, Steepest = 0.5f;
    const auto* world = Platform::PhysicsWorld::Of(engine);
    if (!world) return position;
    const Vector3 direction = velocity.Normalized();
    const float way = velocity.Magnitude() * engine.time.fixedDeltaTime;
    for (const Platform::RaycastHit& hit : world->RaycastAll({position - direction * way, direction}, way)) {
        if (!hit.collider->isTrigger && hit.normal.y < Steepest) return hit.point - direction * Apart;
    }
    return position;
}

}  // namespace

void BallPhysicsController::EnablePhysics(Vector3 position, Vector3 velocity) {
    position = BeforeWalls(GetEngine(), position, velocity);
    Object().SetActive(true);
    rigidbody->SetPosition(position);
    rigidbody->SetVelocity(velocity);
    lastPosition = position;
}

void BallPhysicsController::DisablePhysics() {
    Object().SetActive(false);
    rigidbody->SetPosition({});
    rigidbody->SetVelocity({});
}

}  // namespace Gameplay
