#pragma once

#include "platform/stage/physics/RigidBody.h"

namespace Gameplay {

// Pushes a body all the time, for balloons and the like.
class BallonGravityController final : public Platform::Behaviour {
public:
    void OnFixedStep() override { rigidBody->AddForce(force); }

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        visit("rigidBody", self.rigidBody);
        visit("force", self.force);
    }

private:
    Platform::Ref<Platform::RigidBody> rigidBody;
    Platform::Vector3 force;
};

}  // namespace Gameplay
