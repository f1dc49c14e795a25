#pragma once

#include <functional>
#include <memory>

#include "platform/scene/SceneObject.h"

// The look of the UI's animations: an effect is data, and each play of it on an element has an implementation of its own.

// What an effect is played on.
struct UIFxPayload {
    Platform::Ref<Platform::SceneObject> binding;                   // the element
    Platform::Ref<Platform::SceneObject> originTransform, targetTransform;  // of effects that move between two places
    bool revert = false;                                            // from its end to its start
    std::function<void(double)> onActionStartWithDelay;
};

// One play of an effect. It notes the element's look when it is made.
class IUIFxImplementation {
public:
    virtual ~IUIFxImplementation() = default;
    // Sets up the start of a run.
    virtual void Prepare() {}
    // Shows a moment, in seconds. The last one of a run may lie beyond the duration, or before 0.
    virtual void ExecuteClip(double frameTime, double duration) {}
    // Shows the exact end.
    virtual void Complete() {}
    // In place of everything after Prepare, when the effect is not to be seen.
    virtual void Skip() {}
    // Gives the element back the look that it had before.
    virtual void ResetState() {}
};

class UIFxEffect {
public:
    virtual ~UIFxEffect() = default;
    virtual std::unique_ptr<IUIFxImplementation> GetImplementation(const UIFxPayload& payload) const = 0;
};
