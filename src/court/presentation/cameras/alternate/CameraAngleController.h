#pragma once

#include "stage/cameras/CameraShot.h"
#include "stage/rendering/Camera.h"
#include "stage/ui/templates/FieldReader.h"

namespace Gameplay {

// Tilts a camera shot until the opponent's end of the court is at the wanted height on the screen.
class CameraAngleController final : public Platform::Behaviour {
public:
    // The wanted height, from 0 at the bottom of the screen to 1 at the top. The HUD covers everything above this
    // height.
    float screenHeight = 0.8f;

    void Setup(Platform::Camera& camera) { mainCamera = &camera; }
    void SetControllerEnabled(bool value) { controllerEnabled = value; }
    void SetGameplayHudHeightRatio(float ratio) { screenHeight = ratio; }
    void SetScreenHeightOffset(float offset) { screenHeightOffset = offset; }

    void ResetAngle();
    void CameraUpdate();

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        visit("rallyCamera", self.rallyCamera);
        visit("opponentCenterCourtUp", self.opponentCenterCourtUp);
        visit("opponentHead", self.opponentHead);
        visit("screenHeight", self.screenHeight);
        visit("screenYLowerBound", self.screenYLowerBound);
        visit("screenYUpperBound", self.screenYUpperBound);
        visit("proportional", self.proportionalMultiplier);
        visit("integrative", self.integrativeMultiplier);
    }

private:
    Platform::Ref<Platform::CameraShot> rallyCamera;
    Platform::Ref<Platform::SceneObject> opponentCenterCourtUp, opponentHead;
    Platform::Ref<Platform::Camera> mainCamera;
    float screenYLowerBound = 0.0f, screenYUpperBound = 1.0f;
    float proportionalMultiplier = 0.0f, integrativeMultiplier = 0.0f;
    float screenHeightOffset = 0.0f;
    float errorSum = 0.0f;
    bool controllerEnabled = true;
};

}  // namespace Gameplay
