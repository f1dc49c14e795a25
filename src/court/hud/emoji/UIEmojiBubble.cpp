#include "court/hud/emoji/UIEmojiBubble.h"

#include <algorithm>

using Platform::Vector2;

void UIEmojiBubble::SetScale(float scale) {
    constexpr float Shown = 1.75f;  // largest scale of the pop-up animation
    background->Object().transform.localScale = {scale, scale, 1.0f};
    const float width = root->Size().x, middle = root->AnchoredPosition().x + (0.5f - root->Pivot().x) * width;
    const float tooFar = middle + 0.5f * width * Shown * scale - root->Parent()->Size().x;
    background->SetAnchoredPosition({-std::max(tooFar, 0.0f), 0.0f});
}

void UIEmojiBubble::ShowEmoji(std::shared_ptr<const Platform::Sprite> sprite) {
    emoji->Object().SetActive(sprite != nullptr);
    emoji->SetSprite(std::move(sprite));
    Appear();
}

void UIEmojiBubble::ShowForfeit(bool shown) {
    bg->Object().SetActive(!shown);
    forfeitBg->Object().SetActive(shown);
    triangle->Object().SetActive(!shown);
}

void UIEmojiBubble::ChangeBg() {
    SetBackgroundScale(1.0f);
    ShowForfeit(true);
}

void UIEmojiBubble::Hide() {
    ShowForfeit(false);
    UIBubble::Hide();
}

void UIEmojiBubble::SetBackgroundScale(float x) {
    for (const auto& picture : {bg, forfeitBg}) picture->Object().transform.localScale = {x, 1.0f, 1.0f};
}

void UIEmojiBubble::Turn(float degrees, Vector2 position) {
    Platform::Transform& place = triangle->Object().transform;
    place.localRotation = place.localRotation * Platform::Quaternion::Euler({0.0f, 0.0f, degrees});
    triangle->SetAnchoredPosition(position);
}

void UIEmojiBubble::SetOpponent() {
    root->SetPivot({1.0f, 0.0f});
    SetBackgroundScale(-1.0f);
    const Vector2 place = triangle->AnchoredPosition();
    Turn(90.0f, {-place.x, place.y});
}

void UIEmojiBubble::SetMatchEndPlayer() {
    AnchorForEndScreen(false);
    background->SetPivot({0.0f, 0.0f});
    background->SetAnchors({0.0f, 0.0f});
    background->SetAnchoredPosition({});
    Turn(-90.0f, {50.0f, -12.0f});
    SetBackgroundScale(1.0f);
}

void UIEmojiBubble::SetMatchEndOpponent() {
    AnchorForEndScreen(true);
    background->SetPivot({1.0f, 0.0f});
    background->SetAnchors({1.0f, 0.0f});
    background->SetAnchoredPosition({});
    Turn(180.0f, triangle->AnchoredPosition());
    SetBackgroundScale(-1.0f);
}
