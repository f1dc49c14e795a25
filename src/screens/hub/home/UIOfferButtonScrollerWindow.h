#pragma once

#include "platform/data/Fields.h"
#include "stage/ui/layout/RectTransform.h"
#include "stage/ui/templates/FieldReader.h"

namespace Marrowvale {

// Shows one of several things at the edge of a screen: now and then it slides out and comes back with the next one.
class UIOfferButtonScrollerWindow final : public Platform::Behaviour {
public:
    Platform::Ref<Platform::RectTransform> buttonTransform;  // slides
    Platform::Ref<Platform::SceneObject> windowContent;      // its children take turns
    int32_t animationSpeed = 10;
    int32_t shufflingFrequency = 5;  // seconds between two of them
    bool windowCloseToRight = true;  // the edge

    int32_t Index = 0;
    // The one on show appears with the next frame.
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

    float timer = 0.0f;  // stands still while it slides
    bool isFirstRun = true;
    Slide slide = Slide::None;
    Platform::Ref<Platform::SceneObject> shown;
};

}  // namespace Marrowvale
