#pragma once

#include <functional>
#include <span>

#include "platform/loop/Engine.h"
#include "scene/queries/RandomPoints.h"
#include "stage/physics/PhysicsWorld.h"

// Functions that check an area for objects with a behaviour of type T. An object also counts if one of its ancestors
// has the behaviour.
namespace Utils {

// Returns true if one of the colliders belongs to an object with a T. If there is a `check`, it must also return true
// for this T.
template <class T>
bool ComponentHitCheck(std::span<Platform::Collider* const> colliders, const std::function<bool(T&)>& check = {}) {
    for (const Platform::Collider* collider : colliders) {
        T* holder = collider->Object().GetInParents<T>();
        if (holder && (!check || check(*holder))) return true;
    }
    return false;
}

template <class T>
bool SphereOverlapedOther(const Platform::Engine& engine, Platform::Vector3 position, float radius) {
    return ComponentHitCheck<T>(Platform::PhysicsWorld::Of(engine)->OverlapSphere(position, radius));
}

template <class T>
bool AheadOther(const Platform::Engine& engine, Platform::Vector3 position, Platform::Vector3 direction,
                float distance) {
    std::vector<Platform::Collider*> met;
    const Platform::Ray ray{position, direction.Normalized()};
    for (const auto& hit : Platform::PhysicsWorld::Of(engine)->RaycastAll(ray, distance)) met.push_back(hit.collider);
    return ComponentHitCheck<T>(met);
}

template <class T>
bool AheadOther2D(const Platform::Engine& engine, Platform::Vector2 position, Platform::Vector2 direction,
                  float distance) {
    return ComponentHitCheck<T>(Platform::PhysicsWorld::Of(engine)->RaycastFlat(position, direction, distance));
}

// Returns a random point on the ground within the box. The point is at least `radius` away from every object with a T,
// not counting the box itself. After 31 failed attempts, returns a point that might be closer.
template <class T>
Platform::Vector3 RandomPositionInBoxExceptCollision(Platform::Engine& engine, Platform::BoxCollider& box,
                                                     float radius) {
    constexpr int Attempts = 31;
    const auto isOther = [&](T& found) {
        return dynamic_cast<const Platform::Behaviour*>(&found) != static_cast<const Platform::Behaviour*>(&box);
    };
    Platform::Vector3 point = RandomPointInBox(engine.random, box);
    for (int i = 0; i < Attempts; ++i) {
        const auto near = Platform::PhysicsWorld::Of(engine)->OverlapSphere(point, radius);
        if (!ComponentHitCheck<T>(near, isOther)) return point;
        point = RandomPointInBox(engine.random, box);
    }
    return point;
}

// Returns a random point within the box, in the x-y plane. The point is at least `radius` away from every object with a
// T. After 31 failed attempts, returns a point that might be closer. This always happens if the box itself has a T.
template <class T>
Platform::Vector2 RandomPosition2DInBoxExceptCollision(Platform::Engine& engine, Platform::Collider& box,
                                                       float radius) {
    constexpr int Attempts = 31;
    Platform::Vector2 point = RandomPointInBox2D(engine.random, box);
    for (int i = 0; i < Attempts; ++i) {
        if (!ComponentHitCheck<T>(Platform::PhysicsWorld::Of(engine)->OverlapCircle(point, radius))) return point;
        point = RandomPointInBox2D(engine.random, box);
    }
    return point;
}

// Returns true if the point is inside the collider or on its surface.
inline bool IsPointWithinCollider(const Platform::Collider& collider, Platform::Vector3 point) {
    constexpr float Touch = 0.0001f;
    const auto found = Platform::PhysicsWorld::Of(collider.GetEngine())->OverlapSphere(point, Touch);
    return std::ranges::find(found, &collider) != found.end();
}

}  // namespace Utils
