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

// A contact between two colliders, from the point of view of one of them.
struct Collision {
    Collider& other;
    Vector3 normal;            // points away from the other collider
    Vector3 relativeVelocity;  // velocity of this collider relative to the other one
};

// A shape that other colliders can touch. Without a RigidBody on the same object, it moves only when its object is
// moved. A trigger lets everything pass through and only fires events.
class Collider : public Behaviour {
public:
    Collider();
    ~Collider() override;

    bool isTrigger = false;
    float friction = 0.5f;
    float restitution = 0.0f;

    // Fired when this collider and another one start or stop overlapping, if either of them is a trigger. The events
    // come after the fixed step in which this happened. They are also fired for objects that are moved by setting their
    // position, however far.
    Event<Collider&> onTriggerEnter;
    Event<Collider&> onTriggerExit;
    // Fired when this collider and another one start to touch, if neither is a trigger.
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
    // Returns the collider's bounding box in world space. Empty unless the collider is running.
    Bounds WorldBounds() const;

protected:
    virtual std::unique_ptr<btCollisionShape> CreateShape() = 0;
    Vector3 center;  // in the object's local space

private:
    friend class PhysicsWorld;
    std::unique_ptr<btCollisionShape> inner, shape;  // the shape itself, and a compound that moves it to `center`
    std::unique_ptr<btCollisionObject> object;
};

class BoxCollider final : public Collider {
public:
    explicit BoxCollider(Vector3 size = Vector3::One, Vector3 boxCenter = {}) : size(size) { center = boxCenter; }
    // Takes effect at once, even while the collider is running.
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

// An upright capsule. The height includes its round ends.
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

// A collider with the shape of a mesh, for objects without a RigidBody.
class MeshCollider final : public Collider {
public:
    explicit MeshCollider(std::shared_ptr<const Mesh> mesh);
    ~MeshCollider() override;

    // Returns the texture coordinates of a point in world space that is on the given triangle.
    Vector2 TextureAt(int triangle, Vector3 point) const;

private:
    std::unique_ptr<btCollisionShape> CreateShape() override;
    std::shared_ptr<const Mesh> mesh;
    std::unique_ptr<btTriangleMesh> triangles;
};

}  // namespace Platform
