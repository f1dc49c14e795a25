#pragma once

#include "court/hud/messages/IGameplayShortLivedMessageViewController.h"
#include "ui/popup/UIShortLivedMessageViewController.h"

// Shows a hint or notice over the court for a moment.
class UIGameplayShortLivedMessageViewController final
    : public Marrowvale::UI::ViewControllerImplementation<UIShortLivedMessageView>,
      public Marrowvale::UI::IGameplayShortLivedMessageViewController {
public:
    using ViewControllerImplementation::ViewControllerImplementation;

    float AnimationTime() const override { return TView().GetFadeAnimationTime(); }
    void Setup(const std::string& message, std::function<void()> onGone) override {
        TView().Setup(message, std::move(onGone));
    }
    void DestroyView() override { TView().Destroy(); }
};
