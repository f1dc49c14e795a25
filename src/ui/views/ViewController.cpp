/*
 * Runs the tree of screen controllers: showing, hiding and destroying them, and passing
 * application events down to them. Presenting and attaching both go through Show(), which numbers
 * the controller, puts its view under this one and calls its Present(). Dismissing hides a
 * controller along with what is above it, but only attached controllers are destroyed by that. The
 * links are Refs that can become null, so the code checks them before each use.
 */
#include "ui/views/ViewController.h"

#include <algorithm>

#include "core/logging/ExceptionReports.h"
#include "platform/data/TypeName.h"

namespace Marrowvale::UI {

void ViewController::PresentImplementation() {
    GetView().Show();
    Present();
}

void ViewController::DismissImplementation() {
    if (presented) presented->DismissImplementation();
    GetView().Hide();
    DismissAttachedControllers();
    Dismiss();
}

void ViewController::Destroy() {
    hasEnded = true;
    if (presented) presented->Destroy();
    DismissAttachedControllers();
    GetView().Destroy();
}

void ViewController::Show(ViewController& controller) {
    controller.showOrder = ++shown;
    controller.GetView().AddAsSubview(&GetView());
    controller.PresentImplementation();
    // Set only after Present(). A controller that calls Close() in its first Present() has no
    // parent to dismiss it yet, so it is only marked as ended, and the check below dismisses it.
    controller.parent = this;
    // A controller that has nothing to show might already have ended in its Present(). Dismiss it, so that the screens
    // that it has hidden become visible again, and other controllers can be presented.
    if (controller.hasEnded) DismissViewController(controller);
}

void ViewController::PresentViewController(ViewController& controller) {
    if (presented) {
        const auto name = [](const ViewController& named) { return Platform::TypeName(typeid(named)); };
        Marrowvale::ReportError("ViewController (" + name(*this) + "): trying to present " + name(controller) +
                                " without dismissing presented view controller: " + name(*presented));
        if (presented != &controller) controller.Destroy();  // nobody else would destroy it
        return;
    }
    // Set before Show(), because Show() may dismiss the controller at once, and
    // DismissViewController() must then find this link to clear it.
    presented = &controller;
    Show(controller);
}

void ViewController::AttachViewController(ViewController& controller) {
    Show(controller);
    attached.push_back(&controller);
}

void ViewController::DismissViewController(ViewController& controller) {
    controller.DismissImplementation();
    controller.parent = nullptr;
    controller.GetView().AddAsSubview(nullptr);
    if (presented == &controller) presented = nullptr;
}

void ViewController::DismissViewController() {
    if (parent) parent->DismissViewController(*this);
}

void ViewController::DismissPresentedViewController() {
    if (!presented) return;
    // Recurses first, so if A presents B and B presents C, B dismisses C before A dismisses B.
    presented->DismissPresentedViewController();
    if (presented) DismissViewController(*presented);
}

void ViewController::DettachViewController(ViewController& controller) {
    std::erase(attached, nullptr);
    // The entry is removed before the controller is dismissed, so a nested call for the same
    // controller ends here.
    if (std::erase(attached, &controller) == 0) return;
    controller.DismissViewController();
    controller.Destroy();
}

void ViewController::DismissAttachedControllers() {
    // Iterates over a copy, because DettachViewController() erases from `attached`.
    for (const auto& controller : std::vector(attached)) {
        if (controller) DettachViewController(*controller);
    }
}

ViewController* ViewController::AttachedPopup() const {
    const auto isPopup = [this](const auto& controller) {
        // A popup shown first has order 1. A controller presented after it has order 2 and covers
        // it, while one presented before it doesn't.
        return controller && controller->IsPopup() && !(presented && presented->showOrder > controller->showOrder);
    };
    const auto uppermost = std::find_if(attached.rbegin(), attached.rend(), isPopup);
    return uppermost == attached.rend() ? nullptr : uppermost->Get();
}

ViewController& ViewController::TopPresentedViewController() {
    return presented ? presented->TopPresentedViewController() : *this;
}

std::vector<Platform::Ref<ViewController>> ViewController::Above() const {
    std::vector<Platform::Ref<ViewController>> above{presented};
    above.insert(above.end(), attached.begin(), attached.end());
    return above;
}

void ViewController::OnApplicationFocusInternal(bool focused) {
    OnApplicationFocus(focused);
    for (const auto& controller : Above()) {
        if (controller) controller->OnApplicationFocusInternal(focused);
    }
}

void ViewController::OnApplicationPauseInternal(bool paused) {
    OnApplicationPause(paused);
    for (const auto& controller : Above()) {
        if (controller) controller->OnApplicationPauseInternal(paused);
    }
}

}  // namespace Marrowvale::UI
