#include "court/hud/emoji/UISpeechBubble.h"

#include <algorithm>

using Platform::Vector3;

namespace {

constexpr Platform::Color32 OpponentColor{247, 101, 37};

}  // namespace

void UISpeechBubble::SetScale(float scale) {
    speechPanel->transform.localScale = {scale, scale, 1.0f};
    auto& panel = *speechPanel->Get<Platform::RectTransform>();
    const float rightEnd = root->AnchoredPosition().x + panel.AnchorMin().x * root->Size().x +
                           (1.0f - panel.Pivot().x) * panel.Size().x * scale;
    const float tooFar = std::max(rightEnd - root->Parent()->Size().x, 0.0f);
    panel.SetAnchoredPosition({-tooFar, panel.AnchoredPosition().y});
    auto& pointer = *arrow->Get<Platform::RectTransform>();
    constexpr float FarthestPointer = 0.7f;  // as a fraction of the panel's width
    pointer.SetAnchoredPosition({std::min(tooFar / scale, FarthestPointer * panel.Size().x), 0.0f});
}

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
    AnchorForEndScreen(false);
    SetForfeit();
}

void UISpeechBubble::SetMatchEndOpponent() {
    const Vector3 mirrored{-1.0f, 1.0f, 1.0f};
    AnchorForEndScreen(true);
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
