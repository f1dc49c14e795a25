#pragma once

#include "stage/animation/Timeline.h"
#include "ui/animation/UIFxEffects.h"

// Completes the effects on an element when the timeline no longer plays them, for example because the timeline has
// stopped or jumped to another time. UIFxTimelineClip adds this behaviour to the element.
class UIFxTimelineBinding final : public Platform::Behaviour {
public:
    void AddRestState(std::function<void()> callback);
    void SetAnimating();
    void CleanUpRestState() { resetToRest.clear(); }

    void OnLateFrame() override;

private:
    std::vector<std::function<void()>> resetToRest;
    bool animating = false;
    bool resting = true;
};

// Plays effects on an element during one section of a timeline.
class UIFxTimelineClip final : public Platform::ITimelineClip {
public:
    UIFxTimelineClip(Platform::RectTransform& element, std::vector<std::shared_ptr<const UIFxEffect>> effects);
    // Restores the element's original look.
    ~UIFxTimelineClip() override;

    Platform::Ref<Platform::SceneObject> moveTowardsOrigin, moveTowardsTarget;
    std::function<void(double)> onStart;

    void OnTimelineStart() override;
    void OnClipStart() override;
    void OnClipFrame(double time, double duration) override;

private:
    void Reset();

    Platform::Ref<Platform::RectTransform> element;
    Platform::Ref<UIFxTimelineBinding> binding;
    UIFxTimelineEffect effects;
    std::shared_ptr<IUIFxImplementation> playing;
};
