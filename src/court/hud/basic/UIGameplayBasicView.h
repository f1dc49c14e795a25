#pragma once

#include "court/hud/emoji/UIExpressionHandler.h"
#include "ui/views/CanvasView.h"

// The canvas over the court in practice sessions. It is empty except for a coach's speech bubbles.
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
