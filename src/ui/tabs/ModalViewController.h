#pragma once

#include <functional>
#include <list>

#include "ui/views/ViewController.h"

namespace Marrowvale::UI {

// Shows several screens one after another, then closes itself. In Present(), a derived class must add the screens to
// the queue and call DisplayNext(). Whenever a screen is finished, the derived class must call DisplayNext() again.
class ModalController : public ViewController {
public:
    // Adds a screen to the queue. onShow is called just before the screen is shown.
    void EnqueueViewController(ViewController& controller, std::function<void()> onShow = {});
    // Removes a screen from the queue and destroys it. If the screen is currently visible, shows the next screen
    // instead.
    void DequeueViewController(ViewController& controller);
    void DisplayNext();
    // Destroys this controller and all screens that are still in the queue.
    void Destroy() override;

protected:
    // Called after the last screen was shown. This controller is already dismissed then, and will be destroyed at the
    // end of the frame.
    virtual void FinishedDisplaying() {}

private:
    struct Waiting {
        Platform::Ref<ViewController> controller;
        std::function<void()> onShow;
    };
    std::list<Waiting> queue;
    Platform::Ref<ViewController> current;
};

template <class T>
using ModalViewController = ViewControllerImplementation<T, ModalController>;

}  // namespace Marrowvale::UI
