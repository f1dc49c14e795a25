/*
 * Plays a set of effects on an element in step with a timeline. Starting the timeline undoes the
 * last play and creates fresh effects, starting the clip prepares them, and each clip frame
 * advances them. The binding on the element completes them in the first late frame that had no
 * such clip frame.
 */
#include "ui/animation/UIFxTimelineClip.h"

void UIFxTimelineBinding::AddRestState(std::function<void()> callback) {
    resetToRest.push_back(std::move(callback));
    // Keeps OnLateFrame() from completing the effects between OnClipStart() and the first
    // OnClipFrame().
    resting = true;
}

void UIFxTimelineBinding::SetAnimating() {
    animating = true;
    resting = false;
}

void UIFxTimelineBinding::OnLateFrame() {
    // While the timeline plays the effects, it calls SetAnimating() in each frame. As soon as these calls stop,
    // complete the effects.
    if (resting || std::exchange(animating, false)) return;
    resting = true;
    for (const auto& callback : std::exchange(resetToRest, {})) callback();
}

UIFxTimelineClip::UIFxTimelineClip(Platform::RectTransform& element,
                                   std::vector<std::shared_ptr<const UIFxEffect>> parts)
    : element(&element) {
    effects.effects = std::move(parts);
}

UIFxTimelineClip::~UIFxTimelineClip() { Reset(); }

void UIFxTimelineClip::Reset() {
    if (playing && element) playing->ResetState();
    playing.reset();
    // Otherwise, OnLateFrame() could still complete the effects that were just reset, because the
    // callback shares ownership of them.
    if (binding) binding->CleanUpRestState();
}

void UIFxTimelineClip::OnTimelineStart() {
    Reset();
    if (!element) return;
    playing = effects.GetImplementation({*element, moveTowardsOrigin, moveTowardsTarget, false, onStart});
    binding = element->Object().Get<UIFxTimelineBinding>();
    if (!binding) binding = &element->Object().Add<UIFxTimelineBinding>();
}

void UIFxTimelineClip::OnClipStart() {
    if (!playing || !element) return;
    binding->AddRestState([playing = playing] { playing->Complete(); });
    playing->Prepare();
}

void UIFxTimelineClip::OnClipFrame(double time, double duration) {
    if (!playing || !element) return;
    playing->ExecuteClip(time, duration);
    binding->SetAnimating();
}
