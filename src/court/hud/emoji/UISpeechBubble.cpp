#include "court/hud/emoji/UISpeechBubble.h"

using Platform::Vector3;

namespace {

constexpr Platform::Color32 OpponentColor{247, 101, 37};

}  // namespace

void UISpeechBubble::ShowText(const std::string& text) {
    message->SetText(text);
    Appear();
}

void UISpeechBubble::PointDown() {
    arrowUp->Object().SetActive(false);
    arrowDown->Object().SetActive(true);
}

void UISpeechBubble::SetForfeit() {
    arrow->transform.localScale = {1.0f, -1.0f, 1.0f};
    PointDown();
}

void UISpeechBubble::SetOpponent() { message->SetColor(OpponentColor); }

void UISpeechBubble::SetMatchEndPlayer() {
    StandAtMatchEnd(false);
    SetForfeit();
}

void UISpeechBubble::SetMatchEndOpponent() {
    const Vector3 mirrored{-1.0f, 1.0f, 1.0f};
    StandAtMatchEnd(true);
    background->SetPivot({0.5f, 0.5f});
    background->Object().transform.localScale = mirrored;
    Platform::RectTransform& words = message->GetRect();
    words.SetAnchors({1.0f, 0.0f});
    words.SetPivot({1.0f, 1.0f});
    words.SetAnchoredPosition({-37.0f, 248.0f});
    message->SetColor(OpponentColor);
    arrow->transform.localScale = Vector3::One;
    arrowUp->Object().transform.localScale = arrowDown->Object().transform.localScale = mirrored;
    arrowUp->SetAnchoredPosition({341.0f, -150.0f});
    arrowDown->SetAnchoredPosition({170.0f, -270.0f});
    PointDown();
}
