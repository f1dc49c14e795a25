/*
 * An update computes the position, then the orientation from that position, and calls the
 * extensions in between and afterwards, so that a change in the Body stage still affects the aim.
 * Damping needs memory between updates: `followed`, `distanceBack` and the last orientation hold
 * it, while corrections start again from zero. Enabled shots register with the stage, and enabled
 * extensions with the shot on their object.
 */
#include "stage/cameras/CameraShot.h"

#include <algorithm>
#include <cmath>

#include "stage/Stage.h"

namespace Platform {

void CameraShot::OnEnabled() {
    // Without this, a shot that is enabled again would glide in from the place where it was last
    // updated.
    Snap();
    if (Stage* stage = Stage::Of(GetEngine())) stage->shots.push_back(this);
}

void CameraShot::OnDisabled() {
    if (Stage* stage = Stage::Of(GetEngine())) std::erase(stage->shots, this);
}

bool CameraShot::SetAnimated(std::string_view property, float value) {
    if (property != "fieldOfView" && property != "heading") return false;
    (property == "heading" ? heading : lens.fieldOfView) = value;
    return true;
}

void CameraShot::UpdateState(float aspect, float delta) {
    if (!settled) {
        // An infinite time makes Damped return 0, so the camera arrives at once. Extensions get 0
        // instead, because they may multiply the time by a speed.
        delta = Mathf::Infinity;
        distanceBack = 0.0f;
        settled = true;
    }
    state.positionCorrection = {};
    state.orientationCorrection = {};
    state.lens = lens;
    state.aspect = aspect;
    const auto tell = [&](CameraStage stage) {
        for (size_t i = 0; i < extensions.size(); ++i) {
            extensions[i]->OnCameraStage(stage, state, std::isinf(delta) ? 0.0f : delta);
        }
    };
    Follow(delta);
    tell(CameraStage::Body);
    LookAt(delta);
    tell(CameraStage::Aim);
    tell(CameraStage::Noise);
    tell(CameraStage::Finalize);
    // Without a target, the object's transform is the input of Follow. Writing the result back
    // would add the shift from FrameGroup again in each update.
    if (follow) Object().transform.SetPosition(state.position);
    if (lookAt) Object().transform.SetRotation(state.orientation);
}

Quaternion CameraShot::Space() const {
    const Transform& target = follow->transform;
    // On a rail, only the sign of the target's z direction counts, and `heading` has no effect.
    if (rail.enabled) return target.Forward().z < 0.0f ? Quaternion::AngleAxis(180.0f, Vector3::Up) : Quaternion{};
    return target.Rotation() * Quaternion::AngleAxis(heading, Vector3::Up);
}

void CameraShot::Follow(float delta) {
    if (!follow) {
        state.position = Object().transform.Position();
        return;
    }
    const Quaternion space = Space();
    Vector3 place = follow->transform.Position();
    if (rail.enabled) {
        const Vector3 middle = space * rail.middle;
        // On an axis with a middle of 2 and a share of 0.25, a target at 10 gives 2 + 8 * 0.25 =
        // 4.
        place = middle + Scale(place - middle, rail.share);
    }
    // Calculate the remaining distance in the target's space, because each axis has its own damping.
    const Vector3 wanted = place + space * followOffset;
    // Starts from `followed` and not from state.position, because extensions and FrameGroup also
    // change the latter.
    const Vector3 left = space.Inverse() * (followed - wanted);
    followed = wanted + space * Vector3{Damped(left.x, followDamping.x, delta), Damped(left.y, followDamping.y, delta),
                                        Damped(left.z, followDamping.z, delta)};
    state.position = followed;
}

void CameraShot::LookAt(float delta) {
    if (!lookAt) {
        state.orientation = Object().transform.Rotation();
        return;
    }
    auto* group = lookAt->Get<TargetGroup>();
    // The aim needs the members' current positions, even if the group's own late update hasn't
    // run.
    if (group) group->UpdatePosition();
    Vector3 way = lookAt->transform.Position() - state.FinalPosition();
    if (rail.enabled) way.x = 0.0f;
    // So close to the target there is no usable direction, so the last orientation stays.
    if (way.Magnitude() < 1e-4f) return;
    Quaternion aim = Quaternion::LookRotation(way, state.up);
    if (!group) {
        state.orientation = aim;
        return;
    }
    // Turn the camera up or down, so that the middle of the group appears at the height `screenY` of the picture.
    aim = aim * Quaternion::AngleAxis((0.5f - groupAim.screenY) * lens.fieldOfView, Vector3::Right);
    // Pitch and yaw are damped separately as differences between angles, so a turn from 10 to 350
    // degrees covers 20 degrees and not 340. Roll is set to 0.
    const Vector3 wanted = aim.ToEuler(), now = state.orientation.ToEuler();
    const float pitch = Damped(Mathf::DeltaAngle(wanted.x, now.x), groupAim.verticalDamping, delta);
    const float yaw = Damped(Mathf::DeltaAngle(wanted.y, now.y), groupAim.horizontalDamping, delta);
    state.orientation = Quaternion::Euler({wanted.x + pitch, wanted.y + yaw, 0.0f});
    FrameGroup(*group, delta);
}

// Moves the camera back or forward, so that the group fills the picture as far as framingSize allows.
void CameraShot::FrameGroup(const TargetGroup& group, float delta) {
    const Quaternion toView = state.orientation.Inverse();
    // Half the usable picture size at distance 1. With a field of view of 90 degrees and a
    // framingSize of 0.8, `up` is 0.8. A point 4 above the axis then needs a depth of 5, so at a
    // depth of 3 the camera must move back by 2.
    const float up = std::tan(lens.fieldOfView * 0.5f * Mathf::Deg2Rad) * groupAim.framingSize,
                across = up * state.aspect;
    float wanted = -Mathf::Infinity;
    for (const TargetGroup::Member& member : group.members) {
        if (!member.target || member.weight <= 0.0f) continue;
        const Vector3 seen = toView * (member.target->transform.Position() - state.FinalPosition());
        const float needed =
            std::max((std::abs(seen.x) + member.radius) / across, (std::abs(seen.y) + member.radius) / up);
        wanted = std::max(wanted, needed - seen.z);
    }
    // No member has both a target and a positive weight, so there is nothing to frame.
    if (std::isinf(wanted)) return;
    // Negative values move the camera forward: at a distance of 10 with a minimum of 1, it can
    // advance by 9. If `nearest` exceeds maximumDistance, the minimum distance wins.
    const float nearest =
        groupAim.minimumDistance - Distance(group.Object().transform.Position(), state.FinalPosition());
    wanted = Mathf::Clamp(wanted, nearest, std::max(nearest, groupAim.maximumDistance));
    distanceBack = wanted + Damped(distanceBack - wanted, groupAim.frameDamping, delta);
    state.position -= state.orientation * Vector3::Forward * distanceBack;
}

void CameraExtension::OnEnabled() {
    // The shot is remembered, so that OnDisabled leaves the list that was joined here. Without a
    // shot, the extension is never called.
    shot = Object().Get<CameraShot>();
    if (shot) shot->extensions.push_back(this);
}

void CameraExtension::OnDisabled() {
    if (shot) std::erase(shot->extensions, this);
}

}  // namespace Platform
