#include "ui/popup/UIShortLivedMessageViewController.h"

#include <algorithm>

void UIShortLivedMessageView::Setup(const std::string& text, std::function<void()> onGone) {
    constexpr float SecondsToReadALetter = 0.06f;
    const auto letters = std::ranges::count_if(text, [](char byte) { return (byte & 0xC0) != 0x80; });
    message->SetText(text);
    leaving->delay = std::max(leaving->delay, static_cast<float>(letters) * SecondsToReadALetter);
    callback = std::move(onGone);
}

void UIShortLivedMessageView::MakeRoomFor(const UIShortLivedMessageView& later) {
    constexpr float Gap = 16.0f;
    if (message->GetText() == later.message->GetText()) {
        place->alpha = 0.0f;
        return;
    }
    const float height = later.leaving->GetRect().Size().y + Gap;
    auto& rect = place->GetRect();
    rect.SetAnchoredPosition(rect.AnchoredPosition() + Platform::Vector2{0.0f, height});
}

void UIShortLivedMessageView::OnStart() {
    fade->Play(0.0, [this] {
        Destroy();
        if (callback) callback();
    });
}
