#include "stage/animation/ArmIK.h"

#include <algorithm>
#include <cmath>

namespace Platform {

namespace {

Vector3 PlaceOf(const Ref<SceneObject>& object) { return object->transform.Position(); }

// Rotates a bone from the direction `from` towards the direction `to`. With a `share` below 1, the bone turns only part
// of the way.
void Swing(SceneObject& bone, Vector3 from, Vector3 to, float share = 1.0f) {
    const Quaternion turn = Quaternion::Slerp({}, Quaternion::FromToRotation(from, to), share);
    bone.transform.SetRotation(turn * bone.transform.Rotation());
}

// Like Swing, but first rotates the bone around the root's up axis, and then up or down. This keeps the shoulder from
// rolling.
void SwingWithoutRoll(SceneObject& bone, const SceneObject* root, Vector3 from, Vector3 to, float share) {
    const Vector3 up = root ? root->transform.Up() : Vector3::Up;
    const auto level = [&](Vector3 v) { return v - up * Dot(v, up); };
    const Quaternion yaw = Quaternion::AngleAxis(SignedAngle(level(from), level(to), up) * share, up);
    bone.transform.SetRotation(yaw * bone.transform.Rotation());
    Swing(bone, yaw * from, to, share);
}

}  // namespace

void ArmIK::Solve() {
    if (!target || !chain.upperArm || !chain.forearm || !chain.hand) return;
    const Quaternion animated = chain.hand->transform.Rotation();
    if (positionWeight > 0.0f) Reach();
    if (positionWeight <= 0.0f && rotationWeight <= 0.0f) return;
    chain.hand->transform.SetRotation(Quaternion::Slerp(animated, target->transform.Rotation(), rotationWeight));
}

void ArmIK::Reach() {
    const Vector3 wanted = Lerp(PlaceOf(chain.hand), PlaceOf(target), positionWeight);

    if (chain.shoulder && shoulderRotationWeight > 0.0f) {
        const Vector3 pivot = PlaceOf(chain.shoulder);
        const float share = shoulderRotationWeight * positionWeight;
        const Vector3 from = PlaceOf(chain.hand) - pivot, to = wanted - pivot;
        if (shoulderMode == ShoulderMode::FromTo) {
            Swing(*chain.shoulder, from, to, share);
        } else {
            SwingWithoutRoll(*chain.shoulder, root.Get(), from, to, share);
        }
    }

    const Vector3 start = PlaceOf(chain.upperArm), elbow = PlaceOf(chain.forearm), hand = PlaceOf(chain.hand);
    const float upper = Distance(start, elbow), lower = Distance(elbow, hand);
    const Vector3 reach = wanted - start;
    const Vector3 along = reach.Normalized();
    if (along == Vector3{} || upper <= 0.0f || lower <= 0.0f) return;
    const float distance = Mathf::Clamp(reach.Magnitude(), std::abs(upper - lower) + 1e-3f, (upper + lower) * 0.999f);

    // Keep the elbow on the side where the animation has placed it, unless there is a bendGoal.
    const auto across = [&](Vector3 point) { return (point - start - along * Dot(point - start, along)).Normalized(); };
    Vector3 side = across(elbow);
    if (side == Vector3{}) side = across(start + (isLeft ? Vector3::Left : Vector3::Right) + Vector3::Down);
    if (bendGoal) side = Lerp(side, across(PlaceOf(bendGoal)), bendGoalWeight * positionWeight).Normalized();

    const float cos = (upper * upper + distance * distance - lower * lower) / (2.0f * upper * distance);
    const Vector3 newElbow =
        start + along * (upper * cos) + side * (upper * std::sqrt(std::max(0.0f, 1.0f - cos * cos)));
    Swing(*chain.upperArm, elbow - start, newElbow - start);
    const Vector3 bent = PlaceOf(chain.forearm);
    Swing(*chain.forearm, PlaceOf(chain.hand) - bent, start + along * distance - bent);
}

}  // namespace Platform
