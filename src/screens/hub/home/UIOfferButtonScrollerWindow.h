#pragma once

#include "platform/data/Fields.h"
#include "stage/ui/layout/RectTransform.h"
#include "stage/ui/templates/FieldReader.h"

namespace Marrowvale {

// Shows one of several offers at the edge of a screen. Every few seconds, the offer slides out and the next one slides
// in.
class UIOfferButtonScrollerWindow final : public Platform::Behaviour {
public:
    Platform::Ref<Platform::RectTransform> buttonTransform;  // the part that slides
    Platform::Ref<Platform::SceneObject> windowContent;      // its children are the offers
    int32_t animationSpeed = 10;
    int32_t shufflingFrequency = 5;  // seconds for which each offer is visible
    bool windowCloseToRight = true;  // whether offers slide out to the right

    int32_t Index = 0;
    // In the next frame, shows the current offer at once instead of sliding it in.
    void SetUp() { isFirstRun = true; }

    void OnFrame() override;

    FIELDS(buttonTransform, windowContent, animationSpeed, shufflingFrequency, windowCloseToRight)

private:
    enum class Slide { None, Out, In };

    Platform::SceneObject* ItemAt(int32_t index) const;
    void ShowItem();
    void ChangeNextItem();
    void Move();
    float HiddenPosition() const;
    void SetPosition(float x) { buttonTransform->SetAnchoredPosition({x, buttonTransform->AnchoredPosition().y}); }

    float timer = 0.0f;  // seconds since the offer appeared; stopped while offers slide
    bool isFirstRun = true;
    Slide slide = Slide::None;
    Platform::Ref<Platform::SceneObject> shown;
};

}  // namespace Marrowvale
