#pragma once

#include "platform/data/Fields.h"
#include "stage/physics/RigidBody.h"

namespace Gameplay {

// Pushes a rigid body with a constant force, for example to let a balloon rise.
class BallonGravityController final : public Platform::Behaviour {
public:
    void OnFixedStep() override { rigidBody->AddForce(force); }

    FIELDS(rigidBody, force)

private:
    Platform::Ref<Platform::RigidBody> rigidBody;
    Platform::Vector3 force;
};

}  // namespace Gameplay
