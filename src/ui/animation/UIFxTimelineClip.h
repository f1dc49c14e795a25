#pragma once

#include "stage/animation/Timeline.h"
#include "ui/animation/UIFxEffects.h"

// Notices, on an element, that the timeline no longer shows the element's effects, wherever it stopped or jumped, and
// brings them to their ends.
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

// Plays effects on an element for a stretch of a timeline.
class UIFxTimelineClip final : public Platform::ITimelineClip {
public:
    UIFxTimelineClip(Platform::RectTransform& element, std::vector<std::shared_ptr<const UIFxEffect>> effects);
    // The element gets back the look that it had before.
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
