#pragma once

#include <functional>
#include <memory>

#include "stage/ui/layout/RectTransform.h"

// The arguments of an effect: the element on which it's played, and the settings of the animation step that plays it.
struct UIFxPayload {
    Platform::RectTransform& binding;
    Platform::Ref<Platform::SceneObject> originTransform,
        targetTransform;  // for effects that move from one place to another
    bool revert = false;  // plays the effect from its end to its start
    std::function<void(double)> onActionStartWithDelay;
};

// Plays one effect on one element. The constructor stores the element's original look. Must not outlive the element.
class IUIFxImplementation {
public:
    virtual ~IUIFxImplementation() = default;
    // Prepares the element for a run of the effect. If the effect is looped, this is called before each run.
    virtual void Prepare() {}
    // Shows the effect at this time, in seconds. In the last frame of a run, the time can be outside 0..duration.
    virtual void ExecuteClip(double frameTime, double duration) {}
    // Shows the final state of the effect exactly.
    virtual void Complete() {}
    // Called after Prepare(), in place of ExecuteClip(), if an animation runs backwards and leaves this effect out.
    virtual void Skip() {}
    // Restores the element's original look.
    virtual void ResetState() {}
};

// The settings of an effect that makes an element of a screen appear, disappear or change. GetImplementation() creates
// the object that plays the effect. A new object is created each time.
class UIFxEffect {
public:
    virtual ~UIFxEffect() = default;
    virtual std::unique_ptr<IUIFxImplementation> GetImplementation(const UIFxPayload& payload) const = 0;
};
