#pragma once

#include "platform/data/Fields.h"
#include "stage/ui/widgets/Button.h"
#include "ui/animation/UIFxActionPlayer.h"
#include "ui/views/CanvasView.h"
#include "ui/views/HandleInOrder.h"

// The base class for the views of popups that have a close button, and that open and close with an animation.
class UIAppCanvasPopupView : public Marrowvale::UI::CanvasView {
public:
    Platform::Ref<Platform::Button> close;
    Platform::Ref<UIFxActionPlayer> transitionEnter;

    // Called when the player taps the close button. Further taps are handled only after the returned task is done.
    virtual Platform::Task<> OnClose() = 0;
    virtual void TransitionEnter(double delay, std::function<void()> completion) {
        transitionEnter->Play(delay, std::move(completion));
    }
    virtual void TransitionExit(double delay, std::function<void()> completion) {
        transitionEnter->PlayReverse(delay, std::move(completion));
    }

    void OnCreated() override {
        CanvasView::OnCreated();
        closing = Marrowvale::UI::HandleInOrder(*this, close->onClick, [this] { return OnClose(); });
    }

    FIELDS_AFTER(CanvasView, close, transitionEnter)

private:
    Platform::Subscription closing;
};
