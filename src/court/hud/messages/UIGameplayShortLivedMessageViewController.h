#pragma once

#include "court/hud/messages/IGameplayShortLivedMessageViewController.h"
#include "ui/popup/UIShortLivedMessageViewController.h"

// A hint or a notice over the court, for a moment.
class UIGameplayShortLivedMessageViewController final
    : public Marrowvale::UI::ViewControllerImplementation<UIShortLivedMessageView>,
      public Marrowvale::UI::IGameplayShortLivedMessageViewController {
public:
    explicit UIGameplayShortLivedMessageViewController(UIShortLivedMessageView& view)
        : ViewControllerImplementation(view), timeToLive(view.GetFadeAnimationTime()) {}

    float AnimationTime() const override { return timeToLive; }
    void Setup(const std::string& message, std::function<void()> onGone) override {
        TView().Setup(message, std::move(onGone));
    }
    void DestroyView() override { TView().Destroy(); }

private:
    const float timeToLive;
};
