#include "platform/stage/physics/Collider.h"

#include <btBulletCollisionCommon.h>

#include "platform/loop/Engine.h"
#include "platform/stage/physics/PhysicsWorld.h"

namespace Platform {

namespace {

btVector3 ToBullet(Vector3 v) { return {v.x, v.y, v.z}; }

}  // namespace

Collider::Collider() = default;
Collider::~Collider() = default;

void Collider::OnEnabled() {
    if (PhysicsWorld* world = PhysicsWorld::Of(GetEngine())) world->Add(*this);
}

void Collider::OnDisabled() {
    if (PhysicsWorld* world = PhysicsWorld::Of(GetEngine())) world->Remove(*this);
}

std::unique_ptr<btCollisionShape> BoxCollider::CreateShape() {
    return std::make_unique<btBoxShape>(ToBullet(size * 0.5f));
}

void BoxCollider::SetSize(Vector3 newSize) {
    if (size == newSize) return;
    size = newSize;
    if (!IsRunning()) return;
    OnDisabled();
    OnEnabled();
}

std::unique_ptr<btCollisionShape> SphereCollider::CreateShape() { return std::make_unique<btSphereShape>(radius); }

std::unique_ptr<btCollisionShape> CapsuleCollider::CreateShape() {
    return std::make_unique<btCapsuleShape>(radius, std::max(0.0f, height - 2.0f * radius));
}

MeshCollider::MeshCollider(std::shared_ptr<const Mesh> usedMesh) : mesh(std::move(usedMesh)) {}
MeshCollider::~MeshCollider() = default;

std::unique_ptr<btCollisionShape> MeshCollider::CreateShape() {
    triangles = std::make_unique<btTriangleMesh>();
    const auto corner = [this](size_t i) { return ToBullet(mesh->vertices[mesh->indices[i]].position); };
    for (size_t i = 0; i + 2 < mesh->indices.size(); i += 3) {
        triangles->addTriangle(corner(i), corner(i + 1), corner(i + 2));
    }
    return std::make_unique<btBvhTriangleMeshShape>(triangles.get(), true);
}

}  // namespace Platform
