#pragma once

#include <functional>
#include <memory>

#include "stage/ui/layout/RectTransform.h"

// What an effect is played on.
struct UIFxPayload {
    Platform::RectTransform& binding;
    Platform::Ref<Platform::SceneObject> originTransform,
        targetTransform;  // of effects that go from one place to another
    bool revert = false;  // from its end to its start
    std::function<void(double)> onActionStartWithDelay;
};

// One play of an effect. It notes the element's look when it is made, and must not outlive the element.
class IUIFxImplementation {
public:
    virtual ~IUIFxImplementation() = default;
    // Sets up the start of a run.
    virtual void Prepare() {}
    // Shows a moment, in seconds. The last one of a run may lie beyond the duration, or before 0.
    virtual void ExecuteClip(double frameTime, double duration) {}
    // Shows the exact end.
    virtual void Complete() {}
    // Instead of a run that was prepared: the effect is not to be seen.
    virtual void Skip() {}
    // Gives the element back the look that it had before.
    virtual void ResetState() {}
};

// A way in which an element of a screen can come, go or change. An effect is data; each play of it has an
// implementation of its own.
class UIFxEffect {
public:
    virtual ~UIFxEffect() = default;
    virtual std::unique_ptr<IUIFxImplementation> GetImplementation(const UIFxPayload& payload) const = 0;
};
