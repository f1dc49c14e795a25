#pragma once

#include <functional>
#include <utility>

#include "platform/scene/WhileAlive.h"
#include "ui/animation/UIFxActionPlayer.h"
#include "ui/views/ViewController.h"

namespace Marrowvale::UI {

// The base of popups that come and go with an animation. Their view has it as "transitionEnter".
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

    // One that has found out as it was made that there is nothing to show goes on leaving.
    void Present() override {
        if (!isLeaving) this->TView().transitionEnter->Play();
    }
    void Back() override { Leave(); }
    bool IsPopup() const final { return true; }

protected:
    // Whether taps count: not while it comes or goes, so that a double tap does nothing twice.
    bool IsReady() const { return !isLeaving && !this->TView().transitionEnter->IsPlaying(); }

    // Plays it out and closes it for good. The callback comes once it has gone. A second call does nothing, nor does
    // one while the popup still comes.
    void Leave(std::function<void()> onGone = {}) {
        if (IsReady()) LeaveNow(std::move(onGone));
    }
    // For what must not wait for the player, such as a reply or a clock that runs out.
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
