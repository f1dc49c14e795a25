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
    Vector2 uv;  // the point of the texture that lies there, on a MeshCollider
};

// Moves the rigid bodies after the fixed callbacks of each step, and tells who met whom. For what the eye sees only:
// matches are decided elsewhere.
class PhysicsWorld final : public Behaviour {
public:
    PhysicsWorld();
    ~PhysicsWorld() override;

    // None for a program without a stage.
    static PhysicsWorld* Of(const Engine& engine);

    // The first collider along a ray on one of the layers, of which the mask has a bit each.
    std::optional<RaycastHit> Raycast(const Ray& ray, float maxDistance, uint32_t layers = ~0u) const;
    // One hit for each collider, the closest first.
    std::vector<RaycastHit> RaycastAll(const Ray& ray, float maxDistance, uint32_t layers = ~0u) const;
    // All that reach into a sphere.
    std::vector<Collider*> OverlapSphere(Vector3 center, float radius, uint32_t layers = ~0u) const;

    // The same seen from the front, where only x and y count and everything is a box.
    std::vector<Collider*> RaycastFlat(Vector2 origin, Vector2 direction, float maxDistance) const;
    std::vector<Collider*> OverlapCircle(Vector2 center, float radius) const;

    void OnCreated() override;
    void OnFixedStep() override;
    int Order() const override { return 1000; }

private:
    friend class Collider;

    struct Meeting {
        Collider* a;
        Collider* b;
        Vector3 normal;    // from b to a
        Vector3 velocity;  // of a, seen from b, before they touched
        friend bool operator<(const Meeting& x, const Meeting& y) { return std::pair(x.a, x.b) < std::pair(y.a, y.b); }
    };
    struct Entry {
        Collider* collider;
        RigidBody* body;
        Vector3 velocity;  // before the step
    };

    void Add(Collider& collider);
    void Remove(Collider& collider);
    void TakeSettings(const Entry& entry);
    void FollowObjects();
    void Sweep(Collider& collider, Vector3 from);
    void CollectContacts();
    void CollectTriggered();
    void TellMeetings();
    void Meet(Collider* a, Collider* b, Vector3 normal);
    Vector3 VelocityOf(const Collider& collider) const;

    std::unique_ptr<btCollisionConfiguration> configuration;
    std::unique_ptr<btCollisionDispatcher> dispatcher;
    std::unique_ptr<btBroadphaseInterface> broadphase;
    std::unique_ptr<btConstraintSolver> solver;
    std::unique_ptr<btDiscreteDynamicsWorld> world;
    std::vector<Entry> entries;
    std::set<Meeting> meetings, previous;
};

}  // namespace Platform
