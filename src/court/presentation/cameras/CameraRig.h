#pragma once

#include "core/config/IRuntimeConfigurationUtil.h"
#include "court/presentation/cameras/ICamera.h"
#include "court/presentation/cameras/shots/VirtualCamera.h"

namespace Gameplay {

// The base class of the camera rigs that film a match. Each rig has a camera shot for serves and another one for
// rallies, and keeps the court in view.
class CameraRig : public Platform::Behaviour, public ICamera {
public:
    CameraMode Mode() const override { return mode; }
    // Switches between the camera for serves and the camera for rallies. If the rig is disabled, always selects
    // DisabledCamera, so that another rig can take over the view.
    void SetMode(CameraMode newMode) override;
    // Gives the current mode's shot the highest priority, which makes it the visible one.
    void UpdateCameraMode();

    void SetServingInterestPoints(CourtSide courtSide, HalfCourtSide halfCourtSide) override;
    void StartTracking(Platform::SceneObject& target) override { rallyCamera->StartTracking(target); }
    void StartRelaxing() override { rallyCamera->StartRelaxing(); }
    void SetRelaxingNormalizedTime(float time) override { rallyCamera->SetRelaxingNormalizedTime(time); }

    // Call this before the rig's Setup function. The factory must outlive the rig.
    void SetInterestPointsFactory(const TennisCourtInterestPointsManager& factory) { interestPointsFactory = &factory; }

    void OnCreated() override;
    void OnStart() override { UpdateCameraMode(); }

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        visit("servingCamera", self.servingCamera);
        visit("rallyCamera", self.rallyCamera);
        visit("framingCamera", self.framingTemplate);
        visit("trigger", self.cameraTriggerCollider);
        visit("positiveHalf", self.positiveHalfSideCourt);
        visit("negativeHalf", self.negativeHalfSideCourt);
        visit("follow", self.followTransform);
        visit("lookAt", self.lookAtTransform);
    }

protected:
    // Creates a helper camera whose picture is never shown. It only detects which corners of the court don't fit into
    // its picture, so that the rally camera can leave more room for these corners.
    VirtualCamera& CreateFramingCamera();
    void AddCourt(CourtSide courtSide, HalfCourtSide halfCourtSide);

    // Turns the follow point towards the look-at point. Also updates the trigger box between the camera and the follow
    // point. While this box touches an object with a ManualOcclusionController, the object is hidden, because it would
    // block the view.
    void UpdatePoints();

    Platform::Ref<VirtualCamera> servingCamera, rallyCamera, framingCamera;
    Platform::Ref<Platform::SceneObject> followTransform, lookAtTransform;

private:
    void PlaceTrigger(Platform::Vector3 followed);

    const Platform::ViewTemplate* framingTemplate = nullptr;
    Platform::Ref<Platform::BoxCollider> cameraTriggerCollider, positiveHalfSideCourt, negativeHalfSideCourt;
    const TennisCourtInterestPointsManager* interestPointsFactory = nullptr;
    Platform::Ref<CourtInterestPointsHolder> rallyPointsHolder, servingPointsHolder;
    CameraMode mode = CameraMode::DisabledCamera;
    int virtualCameraPriority = 0;
};

}  // namespace Gameplay
