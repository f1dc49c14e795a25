#include "ui/popup/UIShortLivedMessageViewController.h"

void UIShortLivedMessageView::Setup(const std::string& text, std::function<void()> onGone) {
    message->SetText(text);
    callback = std::move(onGone);
}

void UIShortLivedMessageView::OnStart() {
    fade->Play(0.0, [this] {
        Destroy();
        if (callback) callback();
    });
}
