#pragma once

#include <functional>
#include <utility>

#include "platform/scene/WhileAlive.h"
#include "ui/animation/UIFxActionPlayer.h"
#include "ui/views/ViewController.h"

namespace Marrowvale::UI {

// The base class of popups that open and close with an animation. The popup's view must have a UIFxActionPlayer named
// transitionEnter.
//
//   class UIRatingViewController final : public PopupViewController<UIRatingView> {
//       UIRatingViewController(UIRatingView& view) : PopupViewController(view) {
//           Subscribe(view.close->onClick, [this] { Leave(); });
//           Subscribe(view.buy->onClick, [this] { if (IsReady()) Buy(); });
//       }
//   };
template <class T>
class PopupViewController : public ViewControllerImplementation<T> {
public:
    using ViewControllerImplementation<T>::ViewControllerImplementation;

    // Plays the opening animation. Does nothing if the constructor has already called LeaveNow(), for example because
    // there is nothing to show.
    void Present() override {
        if (!isLeaving) this->TView().transitionEnter->Play();
    }
    void Back() override { Leave(); }
    bool IsPopup() const final { return true; }

protected:
    // Returns whether the popup accepts taps. While it is opening or closing, the popup ignores them, so that a double
    // tap can't trigger an action twice.
    bool IsReady() const { return !isLeaving && !this->TView().transitionEnter->IsPlaying(); }

    // Plays the closing animation, destroys the popup, then calls onGone. Does nothing while the popup is opening or
    // closing.
    void Leave(std::function<void()> onGone = {}) {
        if (IsReady()) LeaveNow(std::move(onGone));
    }
    // Like Leave(), but also works while the popup is still opening. Use this when the player didn't close the popup
    // themselves, for example after a server's response or a timeout.
    void LeaveNow(std::function<void()> onGone = {}) {
        if (std::exchange(isLeaving, true)) return;
        this->TView().transitionEnter->PlayReverse(0.0, Platform::WhileAlive(this, [this, onGone = std::move(onGone)] {
                                                       const auto then = onGone;
                                                       this->Close();
                                                       if (then) then();
                                                   }));
    }

private:
    bool isLeaving = false;
};

}  // namespace Marrowvale::UI
