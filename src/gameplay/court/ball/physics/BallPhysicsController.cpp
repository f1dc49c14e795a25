/*
 * Hands a ball over to its rigidbody and takes it back, by switching its scene object on or off
 * and setting place and velocity each time.
 */
#include "gameplay/court/ball/physics/BallPhysicsController.h"

#include "platform/scene/SceneObject.h"

namespace Gameplay {

void BallPhysicsController::EnablePhysics(Vector3 position, Vector3 velocity) {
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
