/*
 * Shows view controllers one after another, in the order they were queued. Each waits as a hidden
 * subview; DisplayNext takes down the current one and presents the next, or ends the whole modal
 * when none is left.
 */
#include "ui/tabs/ModalViewController.h"

namespace Marrowvale::UI {

void ModalController::EnqueueViewController(ViewController& controller, std::function<void()> onShow) {
    controller.GetView().AddAsSubview(&GetView());
    controller.GetView().Hide();
    queue.push_back({&controller, std::move(onShow)});
}

void ModalController::DequeueViewController(ViewController& controller) {
    if (current == &controller) return DisplayNext();
    // A controller that isn't waiting here is left untouched.
    if (std::erase_if(queue, [&](const Waiting& waiting) { return waiting.controller == &controller; }) > 0) {
        controller.Destroy();
    }
}

void ModalController::Destroy() {
    // Empties the queue first, so a controller that asks to be dequeued while being destroyed is
    // no longer found in it.
    for (const Waiting& waiting : std::exchange(queue, {})) {
        if (waiting.controller) waiting.controller->Destroy();
    }
    ViewController::Destroy();
}

void ModalController::DisplayNext() {
    // Some may have gone while they waited.
    queue.remove_if([](const Waiting& waiting) { return !waiting.controller; });
    if (queue.empty()) {
        DismissViewController();
        Destroy();
        FinishedDisplaying();
        return;
    }
    if (current) {
        ViewController::DismissViewController(*current);
        current->Destroy();
    }
    const Waiting next = std::move(queue.front());
    // Removed before onShow runs, so the callback may queue more.
    queue.pop_front();
    current = next.controller;
    if (next.onShow) next.onShow();
    PresentViewController(*next.controller);
}

}  // namespace Marrowvale::UI
