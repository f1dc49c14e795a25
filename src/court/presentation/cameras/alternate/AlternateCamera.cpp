#include "court/presentation/cameras/alternate/AlternateCamera.h"

#include <algorithm>

#include "platform/loop/Engine.h"

namespace Gameplay {

using namespace Platform;

namespace {

void Place(PositionConstraint& anchor, Vector3 offset) { anchor.translationOffset = anchor.translationAtRest = offset; }

void Mirror(SceneObject& place) {
    place.transform.localPosition.z *= -1.0f;
    for (const auto& child : place.Children()) Mirror(*child);
}

}  // namespace

void AlternateCamera::OnCreated() {
    CameraRig::OnCreated();
    targetGroup->members.push_back({&localPlayerBackAnchor->Object()});
}

void AlternateCamera::OnFrame() {
    if (!mainCamera) return;
    UpdateCamera();
    cameraAngleController->CameraUpdate();
    cameraCentralizer->CameraUpdate();
}

void AlternateCamera::UpdateCamera() {
    const float share = followLerpSpeed * GetEngine().time.deltaTime;
    const bool isRally = Mode() == CameraMode::RallyCamera;
    Transform &lookAt = lookAtTransform->transform, &follow = followTransform->transform;
    lookAt.SetPosition(Lerp(lookAt.Position(), lookAtTargetPosition, share));
    follow.SetPosition(
        Lerp(follow.Position(), followTargetPosition + (isRally ? localPlayerCameraAnchorOffset : Vector3()), share));
    if (!isRally) cameraAngleController->ResetAngle();
    UpdatePoints();
}

void AlternateCamera::Setup(CourtSide courtSide, HalfCourtSide halfCourtSide) {
    playerCourtside = halfCourtSide;
    // Save and restore what the rally camera looks at, because SetupTargetGroup changes it.
    const Ref<SceneObject> seen = rallyCamera->LookAt();
    rallyCamera->SetupTargetGroup(Object());
    rallyCamera->Shot().lookAt = seen;
    servingCamera->SetupTargetGroup(Object());
    CreateFramingCamera();
    AddCourt(courtSide, halfCourtSide);
    if (halfCourtSide == HalfCourtSide::Positive) Mirror(*opponentCourtReferencesParent);
    cameraAngleController->Setup(*mainCamera);
    cameraCentralizer->Setup(*mainCamera);
}

void AlternateCamera::Attach(PositionConstraint& anchor, SceneObject& player) const {
    Vector3 offset = anchor.translationOffset;
    if (playerCourtside == HalfCourtSide::Negative) offset.z = -offset.z;
    Place(anchor, offset);
    anchor.sources.push_back({&player});
}

void AlternateCamera::SetPlayerTransform(SceneObject& player) {
    Attach(*localPlayerCenterAnchor, player);
    for (const auto& camera : {framingCamera, rallyCamera, servingCamera}) {
        camera->AddPlayerToTargetGroup(localPlayerCenterAnchor->Object());
    }
    localPlayerCameraAnchorOffset = localPlayerCenterAnchor->translationOffset;
    Attach(*localPlayerBackAnchor, player);
}

void AlternateCamera::SetOpponentTransform(SceneObject& opponent) {
    opponentCameraAnchor->sources.push_back({&opponent});
    for (const auto& camera : {framingCamera, rallyCamera, servingCamera}) {
        camera->AddOpponentToTargetGroup(opponentCameraAnchor->Object());
    }
}

void AlternateCamera::SetAttributes(const IRuntimeConfigurationUtil& configuration) {
    cameraCentralizer->offsetToMiddleMax = configuration.OffsetToMiddle;
    CameraShot& shot = rallyCamera->Shot();
    shot.followDamping = Vector3::One * configuration.TransposerDamping;
    shot.groupAim.frameDamping = configuration.FrameDamping;
    shot.groupAim.verticalDamping = shot.groupAim.horizontalDamping = configuration.AimDamping;
    shot.groupAim.framingSize = configuration.FrameSize;
    shot.groupAim.maximumDistance = configuration.MaxCameraDistance;
    cameraAngleController->SetScreenHeightOffset(configuration.ScreenHeightOffset);

    Vector3 offset = localPlayerBackAnchor->translationOffset;
    offset.z = offset.z >= 0.0f ? configuration.PlayerAnchorDistance : -configuration.PlayerAnchorDistance;
    Place(*localPlayerBackAnchor, offset);
    const auto member = std::ranges::find_if(targetGroup->members, [&](const TargetGroup::Member& candidate) {
        return candidate.target.Get() == &localPlayerBackAnchor->Object();
    });
    if (member != targetGroup->members.end()) member->radius = configuration.PlayerAnchorRadius;
}

}  // namespace Gameplay
