/*
 * Switches between the serve and rally shots by priority, and fits the shots and the trigger box
 * to the court and the followed point. AddCourt needs the framing camera, so CreateFramingCamera
 * has to run before it, and SetServingInterestPoints needs the holder that AddCourt creates. The
 * shared priority counter rises with each switch, so the selected shot outranks the values this
 * rig set before.
 */
#include "court/presentation/cameras/CameraRig.h"

#include <cmath>

#include "court/presentation/cameras/shots/CameraInterestPointsRadiiAdjust.h"
#include "stage/cameras/CameraImpulse.h"
#include "stage/rendering/Camera.h"
#include "stage/ui/templates/Views.h"

namespace Gameplay {

using Platform::Vector3;

void CameraRig::OnCreated() { virtualCameraPriority = std::max(servingCamera->Priority(), rallyCamera->Priority()); }

void CameraRig::SetMode(CameraMode newMode) {
    // An enabled rig skips a repeated mode, which also keeps the priority counter from growing. A
    // disabled rig goes on and sets its priorities to zero again.
    if (IsEnabled() && newMode == mode) return;
    mode = IsEnabled() ? newMode : CameraMode::DisabledCamera;
    UpdateCameraMode();
}

void CameraRig::UpdateCameraMode() {
    if (mode == CameraMode::DisabledCamera) {
        servingCamera->SetPriority(0);
        rallyCamera->SetPriority(0);
        return;
    }
    const bool isServing = mode == CameraMode::ServingCamera;
    // From a base of 10, serving gives 12 to the serve shot and 11 to the rally shot, and the base
    // becomes 12. A switch to rally then gives 13 and 14, so the new shot wins over both older
    // values.
    servingCamera->SetPriority(virtualCameraPriority + (isServing ? 2 : 1));
    rallyCamera->SetPriority(virtualCameraPriority + (isServing ? 1 : 2));
    virtualCameraPriority += 2;
}

void CameraRig::SetServingInterestPoints(CourtSide courtSide, HalfCourtSide halfCourtSide) {
    servingPointsHolder->UpdatePositions(interestPointsFactory->GetServingInterestPoints(courtSide, halfCourtSide));
}

VirtualCamera& CameraRig::CreateFramingCamera() {
    Platform::SceneObject& object = framingTemplate->Create(Object());
    object.name = "VirtualFramingCamera";
    object.SetSiblingIndex(1);
    framingCamera = object.Get<VirtualCamera>();
    framingCamera->SetupTargetGroup(Object());
    // This camera is not the visible one, so it would not be kept up to date without this setting.
    framingCamera->SetStandbyUpdate(Platform::CameraShot::Standby::Always);
    // Without a listener, camera shakes don't disturb the picture in which the corners are
    // checked.
    Platform::SceneObject::Destroy(*object.Get<Platform::CameraImpulseListener>());

    Platform::CameraShot& shot = framingCamera->Shot();
    const Platform::CameraShot& rally = rallyCamera->Shot();
    // These settings are copied once, so that both cameras frame the court alike. Later changes to
    // the rally shot don't reach this one.
    shot.priority = rally.priority;
    shot.follow = rally.follow;
    shot.followOffset = rally.followOffset;
    shot.followDamping = rally.followDamping;
    shot.groupAim = rally.groupAim;

    auto& radii = object.Add<CameraInterestPointsRadiiAdjust>();
    radii.SetFollow(static_cast<bool>(followTransform));
    radii.SetTargetGroup(rallyCamera->WholeGroup());
    return *framingCamera;
}

void CameraRig::AddCourt(CourtSide courtSide, HalfCourtSide halfCourtSide) {
    // The framing and rally cameras share this one holder, so both aim at the same points. The
    // serve camera gets its own, which can be moved when the serving side changes.
    rallyPointsHolder = &CourtInterestPointsHolder::Create(
        "RallyCourtInterestPoints", Object(), interestPointsFactory->GetRallyInterestPoints(halfCourtSide));
    servingPointsHolder =
        &CourtInterestPointsHolder::Create("ServeCourtInterestPoints", Object(),
                                           interestPointsFactory->GetServingInterestPoints(courtSide, halfCourtSide));
    framingCamera->AddCourtInterestPointsToTargetGroup(*rallyPointsHolder);
    rallyCamera->AddCourtInterestPointsToTargetGroup(*rallyPointsHolder);
    servingCamera->AddCourtInterestPointsToTargetGroup(*servingPointsHolder);

    auto& half = halfCourtSide == HalfCourtSide::Positive ? positiveHalfSideCourt : negativeHalfSideCourt;
    for (const auto& camera : {framingCamera, rallyCamera, servingCamera}) camera->SetConfiner(*half);
}

void CameraRig::UpdatePoints() {
    const Vector3 followed = followTransform->transform.Position();
    const Vector3 ahead = lookAtTransform->transform.Position() - followed;
    // With both points in the same place there is no direction to turn to, so the old rotation
    // stays.
    if (ahead.SqrMagnitude() > 0.0f) {
        followTransform->transform.SetRotation(Platform::Quaternion::LookRotation(ahead));
    }
    PlaceTrigger(followed);
}

void CameraRig::PlaceTrigger(Vector3 followed) {
    const Platform::Camera& camera = Camera();
    const Platform::Transform& eye = camera.Object().transform;
    const Vector3 ahead = eye.Forward(), back = (-ahead).Normalized();
    const Vector3 nearCenter = eye.Position() + ahead * camera.nearClip;
    const float depth = Dot(back, nearCenter - followed);
    const float distance = Dot(back, eye.Position() - followed);
    // This is the height of the view at the followed point's distance. At 10 units and a field of
    // view of 60 degrees, it is 2 * 10 * tan(30°), about 11.5.
    const float height = 2.0f * distance * std::tan(camera.fieldOfView * 0.5f * Platform::Mathf::Deg2Rad);
    Platform::Transform& box = cameraTriggerCollider->Object().transform;
    // The center lies halfway between the near plane and the followed point's depth. With the eye
    // 10 units away and a near plane at 0.5, the depth is 9.5 and the center is 4.75 beyond the
    // near plane.
    box.SetPosition(nearCenter - back * (depth * 0.5f));
    box.SetRotation(Platform::Quaternion::LookRotation(ahead));
    cameraTriggerCollider->SetSize({camera.Aspect() * height, height, std::abs(depth)});
}

}  // namespace Gameplay
