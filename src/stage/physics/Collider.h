#pragma once

#include <memory>

#include "platform/data/Fields.h"
#include "platform/loop/Event.h"
#include "platform/scene/Behaviour.h"
#include "stage/rendering/Mesh.h"

class btCollisionObject;
class btCollisionShape;
class btTriangleMesh;

namespace Platform {

class Collider;
class PhysicsWorld;
class RigidBody;

// Describes how two colliders have touched, from the point of view of one of them.
struct Collision {
    Collider& other;
    Vector3 normal;            // points away from the other collider, towards this one
    Vector3 relativeVelocity;  // this collider's velocity, relative to the other one
};

// A shape that can collide with others. If its object also has a RigidBody, the physics engine moves the object.
// Otherwise, the collider only follows the object's position. If isTrigger is set, nothing bounces off this collider;
// it only raises events.
class Collider : public Behaviour {
public:
    Collider();
    ~Collider() override;

    bool isTrigger = false;
    float friction = 0.5f;
    float restitution = 0.0f;

    // These two events are raised when this collider and another one start or stop overlapping, if at least one of them
    // is a trigger. A collider without a RigidBody also enters the triggers that it passes through between two steps.
    Event<Collider&> onTriggerEnter;
    Event<Collider&> onTriggerExit;
    // Raised when this collider and another one start to touch, if neither of them is a trigger.
    Event<const Collision&> onCollision;

    void OnEnabled() override;
    void OnDisabled() override;

    Vector3 Center() const { return center; }

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        visit("trigger", self.isTrigger);
        visit("friction", self.friction);
        visit("restitution", self.restitution);
        visit("center", self.center);
    }
    // Returns a box around the collider, in world space. The box is empty while the collider is disabled.
    Bounds WorldBounds() const;

protected:
    virtual std::unique_ptr<btCollisionShape> CreateShape() = 0;
    Vector3 center;  // in the object's local space

private:
    friend class PhysicsWorld;
    std::unique_ptr<btCollisionShape> inner, shape;  // `shape` contains `inner`, moved to `center`
    std::unique_ptr<btCollisionObject> object;
};

class BoxCollider final : public Collider {
public:
    explicit BoxCollider(Vector3 size = Vector3::One, Vector3 boxCenter = {}) : size(size) { center = boxCenter; }
    // Changes the size. This takes effect at once, even while the collider is enabled.
    void SetSize(Vector3 newSize);
    Vector3 Size() const { return size; }

    FIELDS_AFTER(Collider, size)

private:
    std::unique_ptr<btCollisionShape> CreateShape() override;
    Vector3 size;
};

class SphereCollider final : public Collider {
public:
    explicit SphereCollider(float radius = 0.5f) : radius(radius) {}

    FIELDS_AFTER(Collider, radius)

private:
    std::unique_ptr<btCollisionShape> CreateShape() override;
    float radius;
};

// A collider with the shape of an upright capsule. The height includes the round ends.
class CapsuleCollider final : public Collider {
public:
    explicit CapsuleCollider(float radius = 0.5f, float height = 2.0f, Vector3 capsuleCenter = {})
        : radius(radius), height(height) {
        center = capsuleCenter;
    }

    FIELDS_AFTER(Collider, radius, height)

private:
    std::unique_ptr<btCollisionShape> CreateShape() override;
    float radius, height;
};

// A collider with the shape of a mesh. It can't be used together with a RigidBody.
class MeshCollider final : public Collider {
public:
    explicit MeshCollider(std::shared_ptr<const Mesh> mesh);
    ~MeshCollider() override;

    // Returns the texture coordinates at a point of the given triangle. The point is in world space.
    Vector2 TextureAt(int triangle, Vector3 point) const;

private:
    std::unique_ptr<btCollisionShape> CreateShape() override;
    std::shared_ptr<const Mesh> mesh;
    std::unique_ptr<btTriangleMesh> triangles;
};

}  // namespace Platform
