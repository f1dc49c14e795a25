#pragma once

#include "court/presentation/cameras/CameraRig.h"
#include "court/presentation/cameras/alternate/CameraAngleController.h"
#include "court/presentation/cameras/alternate/CameraFollowPositionController.h"
#include "stage/cameras/PositionConstraint.h"

namespace Gameplay {

// An alternative to the usual camera rig, for developers who want to compare the two. This rig smooths its own
// movement, looks past the player rather than at them, and controls where both players appear on the screen.
class AlternateCamera final : public CameraRig {
public:
    // Sets the camera that this rig controls while it is enabled. The camera belongs to the usual rig.
    void SetMainCamera(Platform::Camera& camera) { mainCamera = &camera; }
    Platform::Camera& Camera() const override { return *mainCamera; }

    // LookAt is the point that the camera will look at, and Follow is the point with which it will move. The camera's
    // actual points move smoothly towards these two.
    Platform::Vector3 LookAt() const override { return lookAtTargetPosition; }
    void SetLookAt(Platform::Vector3 point) override { lookAtTargetPosition = point; }
    Platform::Vector3 Follow() const override { return followTargetPosition; }
    void SetFollow(Platform::Vector3 point) override { followTargetPosition = point; }

    void SetOpponentTransform(Platform::SceneObject& opponent) override;
    void SetPlayerTransform(Platform::SceneObject& player) override;
    void SetAngleControllerScreenHeightOffset(float offset) override {
        cameraAngleController->SetScreenHeightOffset(offset);
    }

    CameraAngleController& AngleController() const { return *cameraAngleController; }
    CameraFollowPositionController& Centralizer() const { return *cameraCentralizer; }

    // Call this once. `halfCourtSide` is the local player's half of the court.
    void Setup(CourtSide courtSide, HalfCourtSide halfCourtSide);
    void SetAttributes(const IRuntimeConfigurationUtil& configuration);
    void UpdateCamera();

    void OnCreated() override;
    void OnFrame() override;
    void OnLateFrame() override { cameraCentralizer->LateCameraUpdate(); }

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        CameraRig::Describe(self, visit);
        visit("targetGroup", self.targetGroup);
        visit("playerCenterAnchor", self.localPlayerCenterAnchor);
        visit("playerBackAnchor", self.localPlayerBackAnchor);
        visit("opponentAnchor", self.opponentCameraAnchor);
        visit("opponentCourt", self.opponentCourtReferencesParent);
        visit("centralizer", self.cameraCentralizer);
        visit("angleController", self.cameraAngleController);
        visit("followLerpSpeed", self.followLerpSpeed);
    }

private:
    using Anchor = Platform::Ref<Platform::PositionConstraint>;

    // Makes the anchor follow the player. If the local player's half of the court has negative z coordinates, mirrors
    // the anchor's offset.
    void Attach(Platform::PositionConstraint& anchor, Platform::SceneObject& player) const;

    Platform::Ref<Platform::Camera> mainCamera;
    Platform::Ref<Platform::TargetGroup> targetGroup;
    Anchor localPlayerCenterAnchor, localPlayerBackAnchor, opponentCameraAnchor;
    Platform::Ref<Platform::SceneObject> opponentCourtReferencesParent;
    Platform::Ref<CameraFollowPositionController> cameraCentralizer;
    Platform::Ref<CameraAngleController> cameraAngleController;
    HalfCourtSide playerCourtside = HalfCourtSide::Negative;
    Platform::Vector3 followTargetPosition, lookAtTargetPosition;
    Platform::Vector3 localPlayerCameraAnchorOffset;
    float followLerpSpeed = 2.5f;
};

}  // namespace Gameplay
