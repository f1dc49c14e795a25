#include "ui/popup/UIShortLivedMessageViewController.h"

#include <algorithm>

#include "ui/popup/ReadingTime.h"

void UIShortLivedMessageView::Setup(const std::string& text, std::function<void()> onGone) {
    message->SetText(text);
    leaving->delay = std::max(leaving->delay, Marrowvale::UI::SecondsToRead(text));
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
