#include "screens/tutorial/UIScoreTutorialViewController.h"

#include "platform/loop/Engine.h"

using namespace Platform;

namespace {

constexpr float SecondsToAppear = 2.75f, SecondsToAcceptInput = 5.0f;

Task<> Appear(UITutorialDialogView& view) {
    co_await view.GetEngine().Seconds(SecondsToAppear);
    view.background->Object().SetActive(true);
    view.enter->Object().SetActive(true);
    view.enter->Play();
    co_await view.GetEngine().Seconds(SecondsToAcceptInput - SecondsToAppear);
    view.background->SetInteractable(true);
    view.clickToExitText->Object().SetActive(true);
}

}  // namespace

void UIScoreTutorialViewController::Setup(const std::string& text, std::function<void()> onDismiss) {
    UITutorialDialogView& view = TView();
    view.background->disabledTint = Color::White;
    view.background->SetInteractable(false);
    for (SceneObject* hidden : {&view.background->Object(), &view.enter->Object(), &view.clickToExitText->Object()}) {
        hidden->SetActive(false);
    }
    UITutorialDialogViewController::Setup(text, std::move(onDismiss));
    view.StartRoutine(Appear(view));
}
