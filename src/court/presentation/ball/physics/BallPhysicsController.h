#pragma once

#include "platform/data/Fields.h"
#include "stage/physics/RigidBody.h"

namespace Gameplay {

// The rigid body of a ball that is out of play. The rigid body bounces and rolls until the next rally, and the visible
// ball follows it.
class BallPhysicsController final : public Platform::Behaviour {
    using Vector3 = Platform::Vector3;

public:
    void EnablePhysics(Vector3 position, Vector3 velocity);
    void DisablePhysics();

    Vector3 RigidBodyPosition() const { return rigidbody->Position(); }
    // The rigid body's position at the beginning of the latest fixed step.
    Vector3 LastPosition() const { return lastPosition; }

    void OnCreated() override { DisablePhysics(); }
    void OnFixedStep() override { lastPosition = RigidBodyPosition(); }

    FIELDS(rigidbody)

private:
    Platform::Ref<Platform::RigidBody> rigidbody;
    Vector3 lastPosition;
};

}  // namespace Gameplay
