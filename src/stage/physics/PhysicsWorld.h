#pragma once

#include <memory>
#include <optional>
#include <set>
#include <vector>

#include "platform/scene/Behaviour.h"
#include "stage/physics/Collider.h"
#include "stage/rendering/Camera.h"

class btCollisionConfiguration;
class btCollisionDispatcher;
class btBroadphaseInterface;
class btConstraintSolver;
class btDiscreteDynamicsWorld;

namespace Platform {

struct RaycastHit {
    Collider* collider = nullptr;
    Vector3 point;
    Vector3 normal;
    float distance = 0.0f;
    Vector2 uv;  // texture coordinates of the point, if the collider is a MeshCollider
};

// Moves rigid bodies, and raises events when colliders touch. Runs after the OnFixedStep callbacks of other behaviours.
// Used only for visual effects, so it doesn't influence the outcome of a match.
class PhysicsWorld final : public Behaviour {
public:
    PhysicsWorld();
    ~PhysicsWorld() override;

    // Returns null if the program has no stage.
    static PhysicsWorld* Of(const Engine& engine);

    // Returns the closest hit of a ray on a collider. Returns nothing if the ray hits no collider. `layers` is a mask
    // with one bit for each layer that is included.
    std::optional<RaycastHit> Raycast(const Ray& ray, float maxDistance, uint32_t layers = ~0u) const;
    // Returns the closest hit on each collider that the ray hits. The hits are sorted by distance.
    std::vector<RaycastHit> RaycastAll(const Ray& ray, float maxDistance, uint32_t layers = ~0u) const;
    // Returns all colliders that overlap a sphere.
    std::vector<Collider*> OverlapSphere(Vector3 center, float radius, uint32_t layers = ~0u) const;

    // The next two functions work in two dimensions: they ignore z, and treat every collider as a box.
    std::vector<Collider*> RaycastFlat(Vector2 origin, Vector2 direction, float maxDistance) const;
    std::vector<Collider*> OverlapCircle(Vector2 center, float radius) const;

    void OnCreated() override;
    void OnFixedStep() override;
    int Order() const override { return 1000; }

private:
    friend class Collider;

    struct Contact {
        Collider* a;
        Collider* b;
        Vector3 normal;    // points from b to a
        Vector3 velocity;  // a's velocity relative to b, before the contact
        friend bool operator<(const Contact& x, const Contact& y) { return std::pair(x.a, x.b) < std::pair(y.a, y.b); }
    };
    struct Entry {
        Collider* collider;
        RigidBody* body;
        Vector3 velocity;  // the velocity before the latest step
    };

    void Add(Collider& collider);
    void Remove(Collider& collider);
    void TakeSettings(const Entry& entry);
    void FollowObjects();
    void Sweep(Collider& collider, Vector3 from);
    void CollectContacts();
    void CollectTriggered();
    void ReportContacts();
    void AddContact(Collider* a, Collider* b, Vector3 normal);
    Vector3 VelocityOf(const Collider& collider) const;

    std::unique_ptr<btCollisionConfiguration> configuration;
    std::unique_ptr<btCollisionDispatcher> dispatcher;
    std::unique_ptr<btBroadphaseInterface> broadphase;
    std::unique_ptr<btConstraintSolver> solver;
    std::unique_ptr<btDiscreteDynamicsWorld> world;
    std::vector<Entry> entries;
    std::set<Contact> currentContacts, previous;
};

}  // namespace Platform
