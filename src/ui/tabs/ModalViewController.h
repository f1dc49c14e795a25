#pragma once

#include <functional>
#include <list>

#include "ui/views/ViewController.h"

namespace Marrowvale::UI {

// Shows a queue of screens one after another and then ends itself. A derived class fills the queue when it is
// presented and calls DisplayNext once; each screen's own end calls it again.
class ModalController : public ViewController {
public:
    // The action runs just before the screen is shown.
    void EnqueueViewController(ViewController& controller, std::function<void()> onShow = {});
    // Ends a screen before its turn, or goes on when it is the one on show.
    void DequeueViewController(ViewController& controller);
    void DisplayNext();
    // With the screens that still wait.
    void Destroy() override;

protected:
    // After the last screen, when this controller is dismissed and destroyed already.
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
