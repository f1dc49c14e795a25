#include "stage/animation/SwingBones.h"

#include <cmath>

#include "platform/loop/Engine.h"

namespace Platform {

void SwingBones::OnEnabled() {
    bones.clear();
    settled = false;
}

void SwingBones::Collect(SceneObject& object) {
    const auto& children = object.Children();
    // The end of a bone is where its child starts. The last bone has no child, so assume that it is as long as the bone
    // before it.
    Vector3 tip = children.empty() ? object.transform.localPosition : children.front()->transform.localPosition;
    if (tip == Vector3{}) tip = Vector3::Up * 0.1f;
    const Quaternion rest = object.transform.localRotation;
    bones.push_back({&object, tip, rest, rest, {}, {}});
    for (const auto& child : children) Collect(*child);
}

void SwingBones::OnLateFrame() {
    constexpr float LongestStep = 1.0f / 60.0f;
    const float delta = GetEngine().time.deltaTime;
    if (bones.empty()) Collect(root ? *root : Object());
    for (Bone& bone : bones) {
        if (!bone.object) continue;
        Transform& transform = bone.object->transform;
        // If the bone still has the rotation that this behaviour gave it, no clip has posed it since the last frame. In
        // that case, reset the bone to its original rotation first.
        if (transform.localRotation == bone.written) transform.localRotation = bone.rest;
        const Vector3 joint = transform.Position(), wanted = transform.ToWorld(bone.tip);
        if (!settled) bone.position = wanted;
        const float length = Distance(joint, wanted);
        for (float left = delta; left > 0.0f; left -= LongestStep) {
            const float step = std::min(left, LongestStep);
            const Vector3 pull = (wanted - bone.position) * stiffness + Vector3::Down * gravity;
            bone.velocity += (pull - bone.velocity * damping) * step;
            bone.position += bone.velocity * step;
        }
        const Vector3 from = wanted - joint, way = bone.position - joint;
        if (length < 1e-4f || way.Magnitude() < 1e-4f) continue;
        bone.position = joint + way * (length / way.Magnitude());
        const Quaternion turn = Quaternion::FromToRotation(from, way);
        const float angle = 2.0f * std::acos(Mathf::Clamp01(std::abs(turn.w))) * Mathf::Rad2Deg;
        const float share = angle > largestAngle ? largestAngle / angle : 1.0f;
        transform.SetRotation(Quaternion::Slerp({}, turn, share) * transform.Rotation());
        bone.written = transform.localRotation;
    }
    settled = true;
}

}  // namespace Platform
