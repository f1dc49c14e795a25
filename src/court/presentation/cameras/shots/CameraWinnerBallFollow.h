#pragma once

#include "platform/math/AnimationCurve.h"
#include "stage/cameras/CameraShot.h"

namespace Gameplay {

// Brings a struck ball back to the edge of the picture when it leaves it below or at the sides, and lets go of it in
// the end.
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
    Platform::AnimationCurve heightCurve;        // how far it rises, by the distance on the ground
    Platform::AnimationCurve trackingDumpCurve;  // how much it follows, by the seconds out of view
    Platform::AnimationCurve relaxingDumpCurve;  // how much it has let go
    bool relaxing = false;
    float normalizedRelaxingTime = 0.0f;
    Platform::Vector3 lastFrameCorrection;
    Platform::Vector3 shown;  // follows it smoothly
    double lastSeen = 0.0;
};

}  // namespace Gameplay
