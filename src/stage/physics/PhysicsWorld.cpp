/*
 * Keeps a Bullet world in step with the scene's colliders and reports their contacts as events. In
 * each fixed step, colliders without a RigidBody follow their objects, Bullet simulates the rest,
 * and the results are copied back to the objects. Sweeps, simulation ticks and trigger tests all
 * add to currentContacts, and ReportContacts compares this set with the one from the previous
 * step. The queries don't touch these sets: RaycastFlat and OverlapCircle test boxes in the x-y
 * plane, while the others ask Bullet.
 */
#include "stage/physics/PhysicsWorld.h"

#include <btBulletDynamicsCommon.h>

#include <algorithm>

#include "platform/loop/Engine.h"
#include "stage/physics/BulletVectors.h"
#include "stage/physics/RigidBody.h"

namespace Platform {

namespace {

btTransform Place(const Transform& transform) {
    const Quaternion r = transform.Rotation();
    return btTransform(btQuaternion(r.x, r.y, r.z, r.w), ToBullet(transform.Position()));
}

// Works only for objects registered by Add, which sets the user pointer. The temporary sphere in
// OverlapSphere has none.
Collider* ColliderOf(const btCollisionObject* object) { return static_cast<Collider*>(object->getUserPointer()); }

// Collects all colliders that a moving shape touches on its way.
struct AllSweepHits : btCollisionWorld::ConvexResultCallback {
    const btCollisionObject* self;
    std::vector<std::pair<Collider*, Vector3>> found;

    // Without this test, the shape would hit its own collider at the start of the way.
    bool needsCollision(btBroadphaseProxy* proxy) const override { return proxy->m_clientObject != self; }
    btScalar addSingleResult(btCollisionWorld::LocalConvexResult& result, bool) override {
        found.emplace_back(ColliderOf(result.m_hitCollisionObject), FromBullet(result.m_hitNormalLocal));
        // The closest hit fraction stays at 1, so a near hit doesn't hide the ones farther along
        // the way.
        return 1.0f;
    }
};

// Collects the colliders that overlap `self`, with normals that point towards `self`. A collider
// can appear more than once, because there is one entry for each contact point.
struct AllContacts : btCollisionWorld::ContactResultCallback {
    const btCollisionObject* self;
    std::vector<std::pair<Collider*, Vector3>> found;

    btScalar addSingleResult(btManifoldPoint& point, const btCollisionObjectWrapper* a, int, int,
                             const btCollisionObjectWrapper* b, int, int) override {
        // Bullet's normal points from b to a, and `self` can be either of them. If it is b, the
        // normal has to be reversed.
        const bool first = a->getCollisionObject() == self;
        const Vector3 normal = FromBullet(point.m_normalWorldOnB);
        // A positive distance is a gap between the shapes, not an overlap.
        if (point.getDistance() <= 0.0f) {
            found.emplace_back(ColliderOf((first ? b : a)->getCollisionObject()), first ? normal : -normal);
        }
        return 0.0f;
    }
};

// Bit n of `layers` stands for layer n: the mask 5, binary 101, accepts layers 0 and 2.
bool IsOnLayer(const btBroadphaseProxy* proxy, uint32_t layers) {
    const Collider* collider = ColliderOf(static_cast<btCollisionObject*>(proxy->m_clientObject));
    return (layers & (1u << collider->Object().layer)) != 0;
}

// Collects the closest hit of a ray on each collider. If `all` isn't set, finds only the closest hit overall.
struct LayerRay : btCollisionWorld::RayResultCallback {
    const Ray& ray;
    const float length;
    const uint32_t layers;
    const bool all;
    std::vector<RaycastHit> hits;

    LayerRay(const Ray& ray, float length, uint32_t layers, bool all)
        : ray(ray), length(length), layers(layers), all(all) {}

    bool needsCollision(btBroadphaseProxy* proxy) const override { return IsOnLayer(proxy, layers); }
    btScalar addSingleResult(btCollisionWorld::LocalRayResult& result, bool normalInWorld) override {
        Collider* collider = ColliderOf(result.m_collisionObject);
        // A normal is a direction, so only the rotation of the object is applied, not its
        // position.
        const btVector3 normal =
            normalInWorld ? result.m_hitNormalLocal
                          : result.m_collisionObject->getWorldTransform().getBasis() * result.m_hitNormalLocal;
        // The fraction runs from 0 to 1 along the ray: 0.25 of a length of 20 is 5. This is a true
        // distance only if the ray's direction has length 1.
        const float distance = length * result.m_hitFraction;
        RaycastHit hit{collider, ray.origin + ray.direction * distance, FromBullet(normal), distance, {}};
        // The shape info is valid only during this call, so the texture coordinates must be read
        // now and not after the ray test.
        if (const auto* mesh = dynamic_cast<MeshCollider*>(collider); mesh && result.m_localShapeInfo) {
            hit.uv = mesh->TextureAt(result.m_localShapeInfo->m_triangleIndex, hit.point);
        }
        if (!all) {
            // Lowering the closest fraction makes Bullet skip everything farther away, so a later
            // hit is nearer and may replace this one.
            hits.assign(1, hit);
            return m_closestHitFraction = result.m_hitFraction;
        }
        // A mesh can report several triangles on the same ray. Only the nearest hit is kept for
        // each collider, and the unchanged fraction lets Bullet go on to farther colliders.
        const auto known = std::ranges::find(hits, collider, &RaycastHit::collider);
        if (known == hits.end()) {
            hits.push_back(hit);
        } else if (hit.distance < known->distance) {
            *known = hit;
        }
        return m_closestHitFraction;
    }
};

// Collects each collider on the given layers that overlaps `self`, once, however many contact
// points it has.
struct LayerOverlap : btCollisionWorld::ContactResultCallback {
    const btCollisionObject* self;
    uint32_t layers;
    std::vector<Collider*> found;

    bool needsCollision(btBroadphaseProxy* proxy) const override { return IsOnLayer(proxy, layers); }
    btScalar addSingleResult(btManifoldPoint& point, const btCollisionObjectWrapper* a, int, int,
                             const btCollisionObjectWrapper* b, int, int) override {
        Collider* other = ColliderOf((a->getCollisionObject() == self ? b : a)->getCollisionObject());
        if (point.getDistance() <= 0.0f && std::ranges::find(found, other) == found.end()) found.push_back(other);
        return 0.0f;
    }
};

}  // namespace

// The Bullet world only refers to the other parts, so they must exist before it and outlive it.
PhysicsWorld::PhysicsWorld()
    : configuration(std::make_unique<btDefaultCollisionConfiguration>()),
      dispatcher(std::make_unique<btCollisionDispatcher>(configuration.get())),
      broadphase(std::make_unique<btDbvtBroadphase>()),
      solver(std::make_unique<btSequentialImpulseConstraintSolver>()),
      world(std::make_unique<btDiscreteDynamicsWorld>(dispatcher.get(), broadphase.get(), solver.get(),
                                                      configuration.get())) {
    world->setGravity({0.0f, -9.81f, 0.0f});
    // Bullet then refreshes the boxes of active objects only. FollowObjects therefore has to
    // update the box of each collider that it moves.
    world->setForceUpdateAllAabbs(false);
    // Runs after every internal tick, not only after the whole step. Otherwise, a ball that hits a
    // wall and leaves it again within one step would raise no event.
    world->setInternalTickCallback(
        [](btDynamicsWorld* inner, btScalar) {
            static_cast<PhysicsWorld*>(inner->getWorldUserInfo())->CollectContacts();
        },
        this);
}

PhysicsWorld::~PhysicsWorld() = default;

// Returns null if no world has been registered by OnCreated.
PhysicsWorld* PhysicsWorld::Of(const Engine& engine) {
    const auto known = engine.singletons.find(typeid(PhysicsWorld));
    return known == engine.singletons.end() ? nullptr : static_cast<PhysicsWorld*>(known->second.Get());
}

void PhysicsWorld::OnCreated() { GetEngine().singletons[typeid(PhysicsWorld)] = this; }

void PhysicsWorld::Add(Collider& collider) {
    collider.inner = collider.CreateShape();
    // The compound shape is what allows the collider to be away from the object's origin. It
    // refers to the inner shape without owning it.
    auto placed = std::make_unique<btCompoundShape>();
    placed->addChildShape(btTransform(btQuaternion::getIdentity(), ToBullet(collider.center)), collider.inner.get());
    // The scale is read only here, so a later change takes effect when the collider is enabled
    // again.
    placed->setLocalScaling(ToBullet(collider.Object().transform.Scale()));
    collider.shape = std::move(placed);

    auto* rigid = collider.Object().Get<RigidBody>();
    // Mass 0 makes an object static in Bullet: a collider without a RigidBody pushes others but is
    // never pushed itself.
    const float mass = rigid ? rigid->mass : 0.0f;
    btVector3 inertia(0.0f, 0.0f, 0.0f);
    if (rigid) collider.shape->calculateLocalInertia(mass, inertia);
    // No motion state is passed, so positions are exchanged through the world transform, in
    // FollowObjects and OnFixedStep.
    auto body = std::make_unique<btRigidBody>(
        btRigidBody::btRigidBodyConstructionInfo(mass, nullptr, collider.shape.get(), inertia));
    body->setWorldTransform(Place(collider.Object().transform));
    body->setUserPointer(&collider);
    if (rigid) {
        body->setRollingFriction(0.004f);
        rigid->body = body.get();
        // The waiting velocity can be applied only now that the Bullet body exists and is linked.
        rigid->SetVelocity(rigid->waitingVelocity);
    }
    world->addRigidBody(body.get());
    collider.object = std::move(body);
    entries.push_back({&collider, rigid, {}});
}

void PhysicsWorld::Remove(Collider& collider) {
    // A collider that was never added, or was already removed, has nothing to undo.
    if (!collider.object) return;
    world->removeRigidBody(static_cast<btRigidBody*>(collider.object.get()));
    if (auto* rigid = collider.Object().Get<RigidBody>()) {
        rigid->waitingVelocity = {};
        rigid->body = nullptr;
    }
    std::erase_if(entries, [&](const Entry& entry) { return entry.collider == &collider; });
    // The sets hold plain pointers, which must not remain after the collider is gone. As a result,
    // removing a collider raises no onTriggerExit for the contacts it had.
    for (std::set<Contact>* known : {&currentContacts, &previous}) {
        std::erase_if(*known, [&](const Contact& contact) { return contact.a == &collider || contact.b == &collider; });
    }
    // The object refers to the outer shape, and that one to the inner shape, so they are destroyed
    // in this order.
    collider.object.reset();
    collider.shape.reset();
    collider.inner.reset();
}

// Records a contact under one fixed order of the two colliders, by address, so that a pair found
// from either side counts as the same. The normal must point towards `a`, and it is reversed when
// the two are swapped.
void PhysicsWorld::AddContact(Collider* a, Collider* b, Vector3 normal) {
    if (a == b) return;
    if (b < a) {
        std::swap(a, b);
        normal = -normal;
    }
    // These velocities were stored before the simulation started. They describe the approach,
    // although Bullet may already have changed the bodies' speeds by the time the contact is
    // found.
    currentContacts.insert({a, b, normal, VelocityOf(*a) - VelocityOf(*b)});
}

Vector3 PhysicsWorld::VelocityOf(const Collider& collider) const {
    const auto entry = std::ranges::find(entries, &collider, &Entry::collider);
    return entry == entries.end() ? Vector3{} : entry->velocity;
}

// Passes the current settings of a collider and its rigid body to the physics engine. Called before each step, because
// the settings can change at any time.
void PhysicsWorld::TakeSettings(const Entry& entry) {
    auto& object = static_cast<btRigidBody&>(*entry.collider->object);
    object.setFriction(entry.collider->friction);
    object.setRestitution(entry.collider->restitution);
    // With this flag, Bullet still detects contacts but doesn't push the objects apart, which is
    // what a trigger needs.
    const int flags = object.getCollisionFlags(), through = btCollisionObject::CF_NO_CONTACT_RESPONSE;
    object.setCollisionFlags(entry.collider->isTrigger ? flags | through : flags & ~through);
    if (!entry.body) return;
    object.setDamping(entry.body->drag, entry.body->angularDrag);
    object.setGravity(entry.body->useGravity ? world->getGravity() : btVector3(0.0f, 0.0f, 0.0f));
}

// Moves all colliders without a rigid body to the positions of their objects, and detects what they hit on the way.
void PhysicsWorld::FollowObjects() {
    const float step = GetEngine().time.fixedDeltaTime;
    for (Entry& entry : entries) {
        TakeSettings(entry);
        if (entry.body) {
            // Bullet moves these bodies itself, so only their velocity before the step is stored,
            // for AddContact.
            entry.velocity = entry.body->Velocity();
            continue;
        }
        const btTransform place = Place(entry.collider->Object().transform);
        btCollisionObject& object = *entry.collider->object;
        // A collider that hasn't moved needs no sweep, and its velocity must not stay at an old
        // value.
        if (object.getWorldTransform() == place) {
            entry.velocity = {};
            continue;
        }
        const Vector3 from = FromBullet(object.getWorldTransform().getOrigin());
        // The velocity follows from the distance covered: 0.1 m in a step of 0.02 s is 5 m/s. A
        // jump to a distant place therefore counts as a very fast movement.
        entry.velocity = (FromBullet(place.getOrigin()) - from) / step;
        object.setWorldTransform(place);
        world->updateSingleAabb(&object);
        Sweep(*entry.collider, from);
    }
}

void PhysicsWorld::Sweep(Collider& collider, Vector3 from) {
    // Bullet can sweep only convex shapes, so mesh colliders are moved without looking for hits on
    // the way.
    if (!collider.inner->isConvex()) return;
    AllSweepHits hits;
    hits.self = collider.object.get();
    const btTransform& to = collider.object->getWorldTransform();
    // Both ends use the new rotation, so the sweep covers the movement but not the turning.
    const btTransform start(to.getRotation(), ToBullet(from));
    world->convexSweepTest(static_cast<btConvexShape*>(collider.inner.get()), start, to, hits);
    for (const auto& [other, normal] : hits.found) AddContact(&collider, other, normal);
}

void PhysicsWorld::CollectContacts() {
    for (int i = 0; i < dispatcher->getNumManifolds(); ++i) {
        const btPersistentManifold& manifold = *dispatcher->getManifoldByIndexInternal(i);
        for (int j = 0; j < manifold.getNumContacts(); ++j) {
            const btManifoldPoint& point = manifold.getContactPoint(j);
            // Allow a small distance, because two objects that have just bounced off each other are already slightly
            // apart.
            if (point.getDistance() > 0.01f) continue;
            AddContact(ColliderOf(manifold.getBody0()), ColliderOf(manifold.getBody1()),
                       FromBullet(point.m_normalWorldOnB));
            // One touching point is enough to record the pair.
            break;
        }
    }
}

void PhysicsWorld::CollectTriggered() {
    // Check triggers separately. The physics engine doesn't compare objects that don't move, such as a trigger and an
    // object that was placed inside it.
    for (const Entry& entry : entries) {
        if (entry.body || !entry.collider->isTrigger) continue;
        AllContacts contacts;
        contacts.self = entry.collider->object.get();
        world->contactTest(entry.collider->object.get(), contacts);
        for (const auto& [other, normal] : contacts.found) AddContact(entry.collider, other, normal);
    }
}

// Compares the contacts of this step with those of the previous one: new pairs have entered,
// missing pairs have left, and pairs in both sets raise nothing.
void PhysicsWorld::ReportContacts() {
    // Use weak references, because event handlers might destroy any of the colliders.
    struct Told {
        Ref<Collider> a, b;
        Vector3 normal, velocity;
        bool entered;
    };
    std::vector<Told> told;
    for (const Contact& m : currentContacts) {
        if (!previous.contains(m)) told.push_back({m.a, m.b, m.normal, m.velocity, true});
    }
    for (const Contact& m : previous) {
        if (!currentContacts.contains(m)) told.push_back({m.a, m.b, m.normal, m.velocity, false});
    }
    // The sets are brought up to date before any handler runs, so a handler that removes a
    // collider changes the final sets. A moved-from set has no guaranteed content, hence the
    // clear.
    previous = std::move(currentContacts);
    currentContacts.clear();
    for (const Told& t : told) {
        if (!t.a || !t.b) continue;
        const bool trigger = t.a->isTrigger || t.b->isTrigger;
        if (trigger) {
            (t.entered ? t.a->onTriggerEnter : t.a->onTriggerExit)(*t.b);
            // The first handler might have destroyed either collider, so both are checked again.
            if (t.a && t.b) (t.entered ? t.b->onTriggerEnter : t.b->onTriggerExit)(*t.a);
        } else if (t.entered) {
            t.a->onCollision({*t.b, t.normal, t.velocity});
            // The second collider gets the same contact from its own point of view, with the
            // normal and the velocity reversed.
            if (t.a && t.b) t.b->onCollision({*t.a, -t.normal, -t.velocity});
        }
    }
}

// Finds the colliders whose boxes a ray crosses in the x-y plane, ignoring z. They are returned in
// the order in which they were added, not by distance.
std::vector<Collider*> PhysicsWorld::RaycastFlat(Vector2 origin, Vector2 direction, float maxDistance) const {
    const Vector2 way = direction.Normalized() * maxDistance;
    std::vector<Collider*> met;
    for (const Entry& entry : entries) {
        const Bounds box = entry.collider->WorldBounds();
        // The part of the ray that is inside the box: 0 is the ray's start, and 1 is its end.
        float first = 0.0f, last = 1.0f;
        const auto narrow = [&](float from, float along, float middle, float reach) {
            const float low = middle - reach - from, high = middle + reach - from;
            // A ray parallel to this pair of sides never crosses them. It misses if it starts
            // outside, and then -1 makes `last` smaller than any value of `first`.
            if (along == 0.0f) {
                if (low > 0.0f || high < 0.0f) last = -1.0f;
                return;
            }
            // Keeps the part of the ray that is between both sides. From 0 along 10, a box with
            // middle 5 and reach 1 leaves 0.4 to 0.6. Taking the minimum and maximum also covers
            // rays in the negative direction.
            first = std::max(first, std::min(low / along, high / along));
            last = std::min(last, std::max(low / along, high / along));
        };
        narrow(origin.x, way.x, box.center.x, box.extents.x);
        narrow(origin.y, way.y, box.center.y, box.extents.y);
        // The parts for x and y must have a point in common, otherwise the ray passes the box.
        if (first <= last) met.push_back(entry.collider);
    }
    return met;
}

std::vector<Collider*> PhysicsWorld::OverlapCircle(Vector2 center, float radius) const {
    std::vector<Collider*> met;
    for (const Entry& entry : entries) {
        const Bounds box = entry.collider->WorldBounds();
        // The distance from the circle's centre to the box on each axis, or 0 where the centre is
        // within the box's span. For a box around the origin with extents 1, the centre (4, 5)
        // gives (3, 4), so a radius of 5 just touches it.
        const Vector2 beyond{std::max(std::abs(center.x - box.center.x) - box.extents.x, 0.0f),
                             std::max(std::abs(center.y - box.center.y) - box.extents.y, 0.0f)};
        if (beyond.Magnitude() <= radius) met.push_back(entry.collider);
    }
    return met;
}

void PhysicsWorld::OnFixedStep() {
    if (entries.empty()) return;
    FollowObjects();
    // Divide the step into shorter ones, because a match has long steps. Otherwise, small and fast balls could fly
    // through walls.
    constexpr int Parts = 8;
    const float step = GetEngine().time.fixedDeltaTime;
    // A step of 0.08 s, for example, is simulated in ticks of 0.01 s, and Bullet calls
    // CollectContacts after each of them.
    world->stepSimulation(step, Parts, step / Parts);
    for (const Entry& entry : entries) {
        if (!entry.body) continue;
        const btTransform& place = entry.collider->object->getWorldTransform();
        const btQuaternion r = place.getRotation();
        entry.body->Object().transform.SetPosition(FromBullet(place.getOrigin()));
        entry.body->Object().transform.SetRotation({r.x(), r.y(), r.z(), r.w()});
    }
    // Triggers are tested once all objects have their new places. Events come last, because their
    // handlers may add or remove colliders, which would disturb the loops over `entries` above.
    CollectTriggered();
    ReportContacts();
}

std::optional<RaycastHit> PhysicsWorld::Raycast(const Ray& ray, float maxDistance, uint32_t layers) const {
    LayerRay callback(ray, maxDistance, layers, false);
    world->rayTest(ToBullet(ray.origin), ToBullet(ray.origin + ray.direction * maxDistance), callback);
    return callback.hits.empty() ? std::nullopt : std::optional(callback.hits.front());
}

std::vector<RaycastHit> PhysicsWorld::RaycastAll(const Ray& ray, float maxDistance, uint32_t layers) const {
    LayerRay callback(ray, maxDistance, layers, true);
    world->rayTest(ToBullet(ray.origin), ToBullet(ray.origin + ray.direction * maxDistance), callback);
    // Bullet doesn't report the hits in order of distance.
    std::ranges::sort(callback.hits, {}, &RaycastHit::distance);
    // A member of a local object isn't moved automatically when it is returned, so the list would
    // be copied without std::move.
    return std::move(callback.hits);
}

std::vector<Collider*> PhysicsWorld::OverlapSphere(Vector3 center, float radius, uint32_t layers) const {
    btSphereShape shape(radius);
    // The sphere is never added to the world. It only serves as a probe for this test, so it can't
    // collide with anything later.
    btCollisionObject sphere;
    sphere.setCollisionShape(&shape);
    sphere.setWorldTransform(btTransform(btQuaternion::getIdentity(), ToBullet(center)));
    LayerOverlap callback;
    callback.self = &sphere;
    callback.layers = layers;
    world->contactTest(&sphere, callback);
    return std::move(callback.found);
}

}  // namespace Platform
