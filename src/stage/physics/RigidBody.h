#pragma once

#include "platform/math/Vector3.h"
#include "platform/scene/Behaviour.h"

namespace Platform {

// Lets its object fall, bounce and roll. The object also needs a collider. Add the RigidBody first, because the
// collider looks for it when it is enabled.
class RigidBody final : public Behaviour {
public:
    explicit RigidBody(float mass = 1.0f) : mass(mass) {}

    float mass;         // applied when the collider is enabled
    float drag = 0.0f;  // share of its speed that it loses per second
    float angularDrag = 0.05f;
    bool useGravity = true;

    // Setting the position moves the body at once, without touching anything on the way.
    Vector3 Position() const;
    void SetPosition(Vector3 position);
    Vector3 Velocity() const;
    void SetVelocity(Vector3 velocity);
    void AddForce(Vector3 force);  // acts during one fixed step

private:
    friend class PhysicsWorld;
    void* body = nullptr;  // null unless the collider is running
    Vector3 waitingVelocity;
};

}  // namespace Platform
