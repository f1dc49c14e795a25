/*
 * Creates the Bullet shapes for the collider types and registers colliders with the PhysicsWorld
 * while they are enabled. PhysicsWorld::Add calls CreateShape and owns the timing: shapes and
 * objects exist only between Add and Remove, so a changed shape needs a new registration.
 */
#include "stage/physics/Collider.h"

#include <btBulletCollisionCommon.h>

#include "platform/loop/Engine.h"
#include "stage/physics/BulletVectors.h"
#include "stage/physics/PhysicsWorld.h"
#include "stage/rendering/MeshRenderer.h"

namespace Platform {

Collider::Collider() = default;
Collider::~Collider() = default;

void Collider::OnEnabled() {
    if (PhysicsWorld* world = PhysicsWorld::Of(GetEngine())) world->Add(*this);
}

void Collider::OnDisabled() {
    if (PhysicsWorld* world = PhysicsWorld::Of(GetEngine())) world->Remove(*this);
}

Bounds Collider::WorldBounds() const {
    if (!object) return {};
    // Use the object's current position, because the physics engine keeps the old one until its next step.
    const Transform& transform = Object().transform;
    const Quaternion r = transform.Rotation();
    btVector3 min, max;
    // The outer shape already includes the centre and the scale, so only rotation and position are
    // passed here.
    shape->getAabb(btTransform(btQuaternion(r.x, r.y, r.z, r.w), ToBullet(transform.Position())), min, max);
    const btVector3 middle = (min + max) * 0.5f, reach = (max - min) * 0.5f;
    return {{middle.x(), middle.y(), middle.z()}, {reach.x(), reach.y(), reach.z()}};
}

std::unique_ptr<btCollisionShape> BoxCollider::CreateShape() {
    // Bullet expects half the size, measured from the centre.
    return std::make_unique<btBoxShape>(ToBullet(size * 0.5f));
}

void BoxCollider::SetSize(Vector3 newSize) {
    if (size == newSize) return;
    size = newSize;
    if (!IsRunning()) return;
    // The Bullet shape is built only on registration, so the collider is removed and added again.
    // This also drops its known contacts, so a trigger that it still overlaps raises
    // onTriggerEnter once more.
    OnDisabled();
    OnEnabled();
}

std::unique_ptr<btCollisionShape> SphereCollider::CreateShape() { return std::make_unique<btSphereShape>(radius); }

std::unique_ptr<btCollisionShape> CapsuleCollider::CreateShape() {
    // Bullet measures only the part between the centres of the round ends: height 2 and radius 0.5
    // give 1. A height below the diameter gives a sphere.
    return std::make_unique<btCapsuleShape>(radius, std::max(0.0f, height - 2.0f * radius));
}

MeshCollider::MeshCollider(std::shared_ptr<const Mesh> usedMesh) : mesh(std::move(usedMesh)) {}
MeshCollider::~MeshCollider() = default;

Vector2 MeshCollider::TextureAt(int triangle, Vector3 point) const {
    const auto corner = [&](size_t i) -> const Vertex& {
        return mesh->vertices[mesh->indices[3 * static_cast<size_t>(triangle) + i]];
    };
    const Vertex &a = corner(0), &b = corner(1), &c = corner(2);
    const Vector3 p = LocalToWorld(Object().transform).Inverse().MultiplyPoint3x4(point);
    const Vector3 normal = Cross(b.position - a.position, c.position - a.position);
    // This is the squared length of the normal, which is also the scale of both dot products
    // below. For corners (0,0,0), (1,0,0) and (0,1,0), the point (0.25,0.5,0) gets the shares 0.25
    // for b and 0.5 for c.
    const float area = Dot(normal, normal);
    // A triangle without area has no normal, and the shares would be divided by zero.
    if (area <= 0.0f) return a.uv;
    const float shareB = Dot(Cross(p - a.position, c.position - a.position), normal) / area;
    const float shareC = Dot(Cross(b.position - a.position, p - a.position), normal) / area;
    return a.uv + (b.uv - a.uv) * shareB + (c.uv - a.uv) * shareC;
}

std::unique_ptr<btCollisionShape> MeshCollider::CreateShape() {
    // The Bullet shape only refers to this triangle list, so the collider has to keep it while the
    // shape is in use.
    triangles = std::make_unique<btTriangleMesh>();
    const auto corner = [this](size_t i) { return ToBullet(mesh->vertices[mesh->indices[i]].position); };
    for (size_t i = 0; i + 2 < mesh->indices.size(); i += 3) {
        triangles->addTriangle(corner(i), corner(i + 1), corner(i + 2));
    }
    return std::make_unique<btBvhTriangleMeshShape>(triangles.get(), true);
}

}  // namespace Platform
