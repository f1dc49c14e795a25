#pragma once

#include "court/presentation/cameras/CameraRig.h"
#include "court/presentation/cameras/alternate/CameraAngleController.h"
#include "court/presentation/cameras/alternate/CameraFollowPositionController.h"
#include "stage/cameras/PositionConstraint.h"

namespace Gameplay {

// An alternate way to film a match, which developers can compare with the usual one. This rig smooths its own movement,
// looks past the player rather than at them, and controls where both players appear in the picture.
class AlternateCamera final : public CameraRig {
public:
    // Sets the camera that the enabled rig controls. It belongs to the game's own rig.
    void SetMainCamera(Platform::Camera& camera) { mainCamera = &camera; }
    Platform::Camera& Camera() const override { return *mainCamera; }

    // The targets towards which the look-at and follow points move smoothly.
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

    // Called once, with the half of the court on which the player is.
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

    // Lets the anchor follow the player. Its offset is mirrored for the player's half of the court.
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
