#pragma once

#include "core/config/IRuntimeConfigurationUtil.h"
#include "court/presentation/cameras/ICamera.h"
#include "court/presentation/cameras/shots/VirtualCamera.h"

namespace Gameplay {

// What all rigs of a match have: a shot for serves, one for rallies, and the court that both keep in view.
class CameraRig : public Platform::Behaviour, public ICamera {
public:
    CameraMode Mode() const override { return mode; }
    // A rig that is switched off gives the view away instead.
    void SetMode(CameraMode newMode) override;
    // Lets the shot of the mode be seen.
    void UpdateCameraMode();

    void SetServingInterestPoints(CourtSide courtSide, HalfCourtSide halfCourtSide) override;
    void StartTracking(Platform::SceneObject& target) override { rallyCamera->StartTracking(target); }
    void StartRelaxing() override { rallyCamera->StartRelaxing(); }
    void SetRelaxingNormalizedTime(float time) override { rallyCamera->SetRelaxingNormalizedTime(time); }

    // Comes first, and outlives the rig.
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
    // A shot that is never seen: it tells the rally camera which corners of the court lie outside its picture.
    VirtualCamera& CreateFramingCamera();
    void AddCourt(CourtSide courtSide, HalfCourtSide halfCourtSide);

    // Turns the follow point and fills what lies between it and the camera with the trigger.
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
