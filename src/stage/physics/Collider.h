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

// Two things that touch, as one of them sees it.
struct Collision {
    Collider& other;
    Vector3 normal;            // from the other one
    Vector3 relativeVelocity;  // its own, seen from the other
};

// A shape that things meet. Without a RigidBody on its object it stands wherever the object is put. Triggers let
// everything through and only tell.
class Collider : public Behaviour {
public:
    Collider();
    ~Collider() override;

    bool isTrigger = false;
    float friction = 0.5f;
    float restitution = 0.0f;

    // With a trigger, or for one: the other one came in or left. Told after the fixed step in which it happened, also
    // of objects that are moved by writing their position, however far.
    Event<Collider&> onTriggerEnter;
    Event<Collider&> onTriggerExit;
    // The first touch of a solid thing.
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
    // The box around it in the world; only while it runs.
    Bounds WorldBounds() const;

protected:
    virtual std::unique_ptr<btCollisionShape> CreateShape() = 0;
    Vector3 center;  // in the object's space

private:
    friend class PhysicsWorld;
    std::unique_ptr<btCollisionShape> inner, shape;  // the shape around its centre, and where it stands
    std::unique_ptr<btCollisionObject> object;
};

class BoxCollider final : public Collider {
public:
    explicit BoxCollider(Vector3 size = Vector3::One, Vector3 boxCenter = {}) : size(size) { center = boxCenter; }
    // Takes effect at once, also while it runs.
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

// Upright, with its round ends inside its height.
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

// For things that do not move by themselves.
class MeshCollider final : public Collider {
public:
    explicit MeshCollider(std::shared_ptr<const Mesh> mesh);
    ~MeshCollider() override;

    // What the mesh's texture shows at a point of the world that lies on one of its triangles.
    Vector2 TextureAt(int triangle, Vector3 point) const;

private:
    std::unique_ptr<btCollisionShape> CreateShape() override;
    std::shared_ptr<const Mesh> mesh;
    std::unique_ptr<btTriangleMesh> triangles;
};

}  // namespace Platform
