#include "platform/scene/Transform.h"

#include "platform/scene/SceneObject.h"

namespace Platform {

namespace {

Vector3 Divide(Vector3 a, Vector3 b) {
    return {b.x != 0.0f ? a.x / b.x : 0.0f, b.y != 0.0f ? a.y / b.y : 0.0f, b.z != 0.0f ? a.z / b.z : 0.0f};
}

}  // namespace

const Transform* Transform::Parent() const {
    const SceneObject* parent = object.Parent();
    return parent ? &parent->transform : nullptr;
}

Vector3 Transform::Position() const {
    const Transform* parent = Parent();
    return parent ? parent->ToWorld(localPosition) : localPosition;
}

void Transform::SetPosition(Vector3 position) {
    const Transform* parent = Parent();
    localPosition = parent ? parent->ToLocal(position) : position;
}

Quaternion Transform::Rotation() const {
    const Transform* parent = Parent();
    return parent ? parent->Rotation() * localRotation : localRotation;
}

void Transform::SetRotation(Quaternion rotation) {
    const Transform* parent = Parent();
    localRotation = parent ? parent->Rotation().Inverse() * rotation : rotation;
}

Vector3 Transform::Scale() const {
    const Transform* parent = Parent();
    return parent ? Platform::Scale(parent->Scale(), localScale) : localScale;
}

Vector3 Transform::ToWorld(Vector3 point) const {
    const Vector3 moved = localPosition + localRotation * Platform::Scale(localScale, point);
    const Transform* parent = Parent();
    return parent ? parent->ToWorld(moved) : moved;
}

Vector3 Transform::ToLocal(Vector3 point) const {
    const Transform* parent = Parent();
    const Vector3 moved = parent ? parent->ToLocal(point) : point;
    return Divide(localRotation.Inverse() * (moved - localPosition), localScale);
}

}  // namespace Platform
