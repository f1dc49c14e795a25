#pragma once

#include <functional>
#include <string>

#include "platform/data/Fields.h"
#include "stage/ui/drawing/CanvasGroup.h"
#include "stage/ui/text/Text.h"
#include "ui/animation/UIFxActionPlayer.h"
#include "ui/views/CanvasView.h"
#include "ui/views/ViewController.h"

// A toast: a short message that disappears automatically when the player has had time to read it.
class UIShortLivedMessageView final : public Marrowvale::UI::CanvasView {
public:
    Platform::Ref<Platform::CanvasGroup> place;
    Platform::Ref<Platform::Text> message;
    Platform::Ref<UIFxActionPlayer> fade;
    Platform::Ref<UIFxAction> leaving;

    void Setup(const std::string& text, std::function<void()> onGone);
    float GetFadeAnimationTime() const { return static_cast<float>(fade->GetDuration()); }
    // Moves this toast to the lowest free place at or above the height `lowest`, so that it doesn't cover earlier
    // toasts. Earlier toasts with the same text are hidden.
    void FindPlaceAmong(const std::vector<Platform::Ref<UIShortLivedMessageView>>& earlier, float lowest);

    void OnStart() override;

    FIELDS_AFTER(CanvasView, place, message, fade, leaving)

private:
    std::function<void()> callback;
};

class UIShortLivedMessageViewController final
    : public Marrowvale::UI::ViewControllerImplementation<UIShortLivedMessageView> {
public:
    using ViewControllerImplementation::ViewControllerImplementation;
};
