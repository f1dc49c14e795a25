#pragma once

#include "platform/data/Fields.h"
#include "stage/physics/RigidBody.h"

namespace Gameplay {

// The body of a ball that has left the game: it rolls and bounces until the next rally, and the ball is drawn at it.
class BallPhysicsController final : public Platform::Behaviour {
    using Vector3 = Platform::Vector3;

public:
    void EnablePhysics(Vector3 position, Vector3 velocity);
    void DisablePhysics();

    Vector3 RigidBodyPosition() const { return rigidbody->Position(); }
    // At the beginning of the latest step.
    Vector3 LastPosition() const { return lastPosition; }

    void OnCreated() override { DisablePhysics(); }
    void OnFixedStep() override { lastPosition = RigidBodyPosition(); }

    FIELDS(rigidbody)

private:
    Platform::Ref<Platform::RigidBody> rigidbody;
    Vector3 lastPosition;
};

}  // namespace Gameplay
