/*
 * Shows a countdown as text that follows an object and faces a camera. The number and the
 * visibility aren't stored separately, but are read back from the text and its object.
 */
#pragma once

#include "court/presentation/surroundings/BillboardController.h"
#include "court/presentation/surroundings/Followers.h"
#include "court/presentation/surroundings/ICountdownTimer.h"
#include "platform/data/Fields.h"
#include "stage/ui/text/Text.h"

namespace Gameplay {

class CountdownTimerController final : public Platform::Behaviour, public ICountdownTimer {
public:
    // The text must begin with a number, or std::stoi throws an exception. This holds after any
    // call of SetCountdown.
    int32_t Countdown() const override { return std::stoi(text->GetText()); }
    void SetCountdown(int32_t value) override { text->SetText(std::to_string(value)); }
    bool Visible() const override { return text->Object().IsActive(); }
    void SetVisible(bool value) override { text->Object().SetActive(value); }

    // Makes the timer face the camera and follow the object `followTransform`.
    void Setup(Platform::SceneObject& cameraTransform, Platform::SceneObject& followTransform) {
        // If the billboard's OnStart runs after this, the scene's main camera, if there is one,
        // replaces this camera.
        billboard->LookTransform = &cameraTransform;
        follow->Target = &followTransform;
    }

    FIELDS(text, billboard, follow)

private:
    Platform::Ref<Platform::Text> text;
    Platform::Ref<BillboardController> billboard;
    Platform::Ref<FollowTransformPosition> follow;
};

}  // namespace Gameplay
