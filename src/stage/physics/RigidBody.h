#pragma once

#include "platform/math/Vector3.h"
#include "platform/scene/Behaviour.h"

namespace Platform {

// Lets its object fall, bounce and roll with the collider beside it, which must stand on the object before it.
class RigidBody final : public Behaviour {
public:
    explicit RigidBody(float mass = 1.0f) : mass(mass) {}

    float mass;         // as it is when its collider begins to run
    float drag = 0.0f;  // the share of its speed that it loses in a second
    float angularDrag = 0.05f;
    bool useGravity = true;

    // A position is taken at once, without anything in between being touched.
    Vector3 Position() const;
    void SetPosition(Vector3 position);
    Vector3 Velocity() const;
    void SetVelocity(Vector3 velocity);
    void AddForce(Vector3 force);  // for one fixed step

private:
    friend class PhysicsWorld;
    void* body = nullptr;  // while its collider runs
    Vector3 waitingVelocity;
};

}  // namespace Platform
