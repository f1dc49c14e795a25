#include "screens/tutorial/UITutorialDialogViewController.h"

UITutorialDialogViewController::UITutorialDialogViewController(UITutorialDialogView& view,
                                                               const std::string& clickToExit)
    : ViewControllerImplementation(view) {
    view.clickToExitText->SetText(clickToExit);
    Subscribe(view.background->onClick, [this] {
        // Copy the callback, because it might replace onDismiss while it runs.
        if (const auto callback = onDismiss) callback();
    });
}

void UITutorialDialogViewController::Setup(const std::string& text, std::function<void()> newOnDismiss) {
    TView().title->SetText(text);
    onDismiss = std::move(newOnDismiss);
}

void UITutorialDialogViewController::ChangeCurrentText(const std::string& text) {
    TView().title->SetText(text);
    TView().page->Play();
}

void UITutorialDialogViewController::ShowSwipe(std::optional<float> angle) {
    Platform::SceneObject& swipe = *TView().swipe;
    swipe.SetActive(angle.has_value());
    if (angle) swipe.transform.localRotation = Platform::Quaternion::AngleAxis(-*angle, Platform::Vector3::Forward);
}

void UITutorialDialogViewController::SetDismissCallback(std::function<void()> newOnDismiss, bool playTransition) {
    onDismiss = std::move(newOnDismiss);
    if (!playTransition) return;
    onDismiss = [this, after = std::move(onDismiss)] {
        onDismiss = {};
        TView().leave->Play(0.0, after);
    };
}
