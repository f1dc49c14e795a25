#include "court/hud/practice/UITutorialGameplayIntroductionViewController.h"

#include "platform/loop/Engine.h"

void UITutorialGameplayIntroductionView::Show() {
    CanvasView::Show();
    Platform::TweenSequence sequence = GetEngine().tweens.Sequence();
    sequence.AppendInterval(2.6f).SetObject(*this);
    sequence.OnPlay([this] { scoreChangeView->SetPlayerScored("0", "0"); }).OnComplete([this] {
        scoreChangeView->Stop();
    });
}

void UITutorialGameplayIntroductionView::Destroy() {
    scoreChangeView->Stop();
    CanvasView::Destroy();
}

UITutorialGameplayIntroductionViewController::UITutorialGameplayIntroductionViewController(
    UITutorialGameplayIntroductionView& view, const UIGameplayPlayerData& home, const UIGameplayPlayerData& visitor,
    UIBlurCamera* courtBlur, float intermissionDuration)
    : ViewControllerImplementation(view) {
    view.scoreChangeView->Setup(home, visitor, courtBlur, intermissionDuration, [this] {
        finished = true;
        CheckFinished();
    });
}

void UITutorialGameplayIntroductionViewController::Ready(std::function<void()> onSeen) {
    callback = std::move(onSeen);
    CheckFinished();
}

void UITutorialGameplayIntroductionViewController::CheckFinished() {
    if (finished && callback) callback();
}
