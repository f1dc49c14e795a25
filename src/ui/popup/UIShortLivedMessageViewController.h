#pragma once

#include <functional>
#include <string>

#include "platform/data/Fields.h"
#include "stage/ui/text/Text.h"
#include "ui/animation/UIFxActionPlayer.h"
#include "ui/views/CanvasView.h"
#include "ui/views/ViewController.h"

// A toast: a short text that comes, goes and ends by itself.
class UIShortLivedMessageView final : public Marrowvale::UI::CanvasView {
public:
    Platform::Ref<Platform::Text> message;
    Platform::Ref<UIFxActionPlayer> fade;

    void Setup(const std::string& text, std::function<void()> onGone);
    float GetFadeAnimationTime() const { return static_cast<float>(fade->GetDuration()); }

    void OnStart() override;

    FIELDS_AFTER(CanvasView, message, fade)

private:
    std::function<void()> callback;
};

class UIShortLivedMessageViewController final
    : public Marrowvale::UI::ViewControllerImplementation<UIShortLivedMessageView> {
public:
    using ViewControllerImplementation::ViewControllerImplementation;
    void Setup(const std::string& text, std::function<void()> onGone) { TView().Setup(text, std::move(onGone)); }
};
