/*
 * Splits a practice screen's work between two helpers: speech goes to the view, while dismissal
 * and application pauses go to the gameplay handler, which this controller owns. Speech needs a
 * coach, so call SetExpressionHandler() before ShowSpeech(); until then the view drops the text
 * without an error.
 */
#pragma once

#include "court/hud/IMatchHandler.h"
#include "court/hud/IUIGameplayViewController.h"
#include "court/hud/basic/UIGameplayBasicView.h"
#include "ui/views/ViewController.h"

// The screen of practice sessions and target games. It is empty except for a coach's speech bubbles, and each exercise
// adds its own views.
class UIGameplayEmptyViewController final : public Marrowvale::UI::ViewControllerImplementation<UIGameplayBasicView>,
                                            public IUIGameplayBasicViewController {
public:
    // `gameplayHandler` must not be null, because Dismiss() and OnApplicationPause() call it
    // without a check.
    UIGameplayEmptyViewController(UIGameplayBasicView& view,
                                  std::unique_ptr<Gameplay::IGameplayHandler> gameplayHandler)
        : ViewControllerImplementation(view), gameplayHandler(std::move(gameplayHandler)) {}

    void SetExpressionHandler(std::unique_ptr<UIExpressionHandler> coach) {
        TView().SetExpressionHandler(std::move(coach));
    }

    Marrowvale::UI::View& View() const override { return TView(); }
    void ShowSpeech(const std::string& speechContent) override { TView().ShowSpeech(speechContent); }
    Platform::Camera& UICamera() const override { return TView().UICamera(); }

    void Dismiss() override { gameplayHandler->Destroy(); }
    void OnApplicationPause(bool paused) override { gameplayHandler->OnApplicationPause(paused); }

private:
    const std::unique_ptr<Gameplay::IGameplayHandler> gameplayHandler;
};
