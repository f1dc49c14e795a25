#pragma once

#include <functional>
#include <list>

#include "ui/views/ViewController.h"

namespace Marrowvale::UI {

// Shows a queue of screens one after another, then closes itself. In Present, a derived class must fill the queue and
// call DisplayNext. It must call DisplayNext again whenever one of the screens is finished.
class ModalController : public ViewController {
public:
    // Calls onShow just before the screen is shown.
    void EnqueueViewController(ViewController& controller, std::function<void()> onShow = {});
    // Removes and destroys a waiting screen. If the screen is the current one, shows the next screen instead.
    void DequeueViewController(ViewController& controller);
    void DisplayNext();
    // Also destroys the screens that are still in the queue.
    void Destroy() override;

protected:
    // Called after the last screen, when this controller is already dismissed and marked for destruction.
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
