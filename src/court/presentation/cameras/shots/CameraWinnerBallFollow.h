#pragma once

#include "platform/math/AnimationCurve.h"
#include "stage/cameras/CameraShot.h"

namespace Gameplay {

// Moves the camera when a ball in flight leaves the screen at the bottom or at a side, so that the ball stays at the
// edge of the screen. Returns smoothly to the usual view afterwards.
class CameraWinnerBallFollow final : public Platform::CameraExtension {
public:
    void StartTracking();
    void StartRelaxing();
    void SetRelaxingNormalizedTime(float time) { normalizedRelaxingTime = time; }
    void SetTrackingTarget(Platform::SceneObject& visual);

    void OnCreated() override { SetEnabled(false); }
    void OnCameraStage(Platform::CameraStage stage, Platform::CameraState& state, float delta) override;

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        visit("height", self.heightCurve);
        visit("tracking", self.trackingDumpCurve);
        visit("relaxing", self.relaxingDumpCurve);
    }

private:
    Platform::Vector3 Correction(const Platform::CameraState& state, Platform::Vector3 ball);

    Platform::Ref<Platform::SceneObject> target;
    Platform::AnimationCurve heightCurve;        // maps how far the ball is out of view to the camera's rise
    Platform::AnimationCurve trackingDumpCurve;  // maps seconds out of view to the applied part of the correction
    Platform::AnimationCurve relaxingDumpCurve;  // maps normalised time to the progress of the return to the usual view
    bool relaxing = false;
    float normalizedRelaxingTime = 0.0f;
    Platform::Vector3 lastFrameCorrection;
    Platform::Vector3 shown;  // the smoothed correction that is in use
    double lastSeen = 0.0;
};

}  // namespace Gameplay
