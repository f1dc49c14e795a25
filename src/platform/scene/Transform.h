#pragma once

#include "platform/math/Quaternion.h"
#include "platform/math/Vector3.h"

namespace Platform {

class SceneObject;

// An object's position, rotation and scale, either relative to its parent or in the world.
class Transform {
public:
    explicit Transform(SceneObject& object) : object(object) {}
    Transform(const Transform&) = delete;

    Vector3 localPosition;
    Quaternion localRotation;
    Vector3 localScale = Vector3::One;

    Vector3 Position() const;
    void SetPosition(Vector3 position);
    Quaternion Rotation() const;
    void SetRotation(Quaternion rotation);
    Vector3 Scale() const;

    Vector3 Forward() const { return Rotation() * Vector3::Forward; }
    Vector3 Right() const { return Rotation() * Vector3::Right; }
    Vector3 Up() const { return Rotation() * Vector3::Up; }

    // The next two functions convert a point between this object's local space and world space.
    Vector3 ToWorld(Vector3 point) const;
    Vector3 ToLocal(Vector3 point) const;

    SceneObject& Object() const { return object; }

private:
    const Transform* Parent() const;

    SceneObject& object;
};

}  // namespace Platform
