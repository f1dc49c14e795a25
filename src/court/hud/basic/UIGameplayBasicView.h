#pragma once

#include "court/hud/emoji/UIExpressionHandler.h"
#include "ui/views/CanvasView.h"

// The canvas over the court in practice sessions and target games. It can show a coach's speech bubbles. Each exercise
// adds its own views to it.
class UIGameplayBasicView final : public Marrowvale::UI::CanvasView {
public:
    Platform::Camera& UICamera() const { return *Canvas().camera; }

    void SetExpressionHandler(std::unique_ptr<UIExpressionHandler> handler) {
        coach = std::move(handler);
        coach->SetParent(Object());
        coach->SetReferenceResolution(GetRect().Size());
    }
    void ShowSpeech(const std::string& speechContent) {
        if (coach) coach->SetupCoachSpeechBubble(speechContent);
    }

    void OnResized() override {
        if (coach) coach->SetReferenceResolution(GetRect().Size());
    }

private:
    std::unique_ptr<UIExpressionHandler> coach;
};
