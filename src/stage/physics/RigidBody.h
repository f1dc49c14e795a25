#pragma once

#include "platform/math/Vector3.h"
#include "platform/scene/Behaviour.h"

namespace Platform {

// Lets its object fall, bounce and roll. The object also needs a collider. Add the RigidBody before the collider,
// because the collider searches for it when it is enabled.
class RigidBody final : public Behaviour {
public:
    explicit RigidBody(float mass = 1.0f) : mass(mass) {}

    float mass;         // changes take effect when the collider is next enabled
    float drag = 0.0f;  // the fraction of its speed that the body loses per second
    float angularDrag = 0.05f;
    bool useGravity = true;

    // Returns or sets the body's position. Setting the position teleports the body, so that it touches nothing on the
    // way.
    Vector3 Position() const;
    void SetPosition(Vector3 position);
    Vector3 Velocity() const;
    void SetVelocity(Vector3 velocity);
    void AddForce(Vector3 force);  // the force acts only during the next fixed step

private:
    friend class PhysicsWorld;
    void* body = nullptr;  // null while the collider is disabled
    Vector3 waitingVelocity;
};

}  // namespace Platform
