#pragma once

#include <functional>
#include <memory>

#include "stage/ui/layout/RectTransform.h"

// The element on which an effect is played, and the settings of the step that plays it.
struct UIFxPayload {
    Platform::RectTransform& binding;
    Platform::Ref<Platform::SceneObject> originTransform,
        targetTransform;  // for effects that move from one place to another
    bool revert = false;  // plays the effect from its end to its start
    std::function<void(double)> onActionStartWithDelay;
};

// Plays an effect on an element. Remembers the element's look when it's created, and must not outlive the element.
class IUIFxImplementation {
public:
    virtual ~IUIFxImplementation() = default;
    // Prepares the element for a run of the effect. A looped effect has several runs.
    virtual void Prepare() {}
    // Shows the effect at a time in seconds. The last call of a run may be after the duration, or before 0 if the
    // effect is played from its end to its start.
    virtual void ExecuteClip(double frameTime, double duration) {}
    // Shows the exact final state of the effect.
    virtual void Complete() {}
    // Called after Prepare, instead of ExecuteClip, if the effect must not be played.
    virtual void Skip() {}
    // Restores the look that the element had at first.
    virtual void ResetState() {}
};

// Describes a way in which an element of a screen appears, disappears or changes. An effect contains only settings.
// GetImplementation creates a new object whenever the effect is played.
class UIFxEffect {
public:
    virtual ~UIFxEffect() = default;
    virtual std::unique_ptr<IUIFxImplementation> GetImplementation(const UIFxPayload& payload) const = 0;
};
