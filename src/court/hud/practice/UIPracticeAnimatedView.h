#pragma once

#include <functional>

#include "stage/ui/widgets/Button.h"

// A panel that shows an animated object, with a button to continue.
class UIPracticeAnimatedView final : public Platform::Behaviour {
public:
    Platform::Ref<Platform::SceneObject> referenceTransform;  // parent of the animated object
    Platform::Ref<Platform::Button> continueButton;

    void Show() { Object().SetActive(true); }
    void Dismiss() { Object().SetActive(false); }
    void SetAnimatedView(Platform::SceneObject& animated) { animated.SetParent(*referenceTransform); }
    void SetupContinueAction(std::function<void()> action) { click = continueButton->onClick.Add(std::move(action)); }

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        visit("holder", self.referenceTransform);
        visit("continue", self.continueButton);
    }

private:
    Platform::Subscription click;
};
