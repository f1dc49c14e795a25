#pragma once

#include "court/hud/emoji/UIEmojiAssetsFactory.h"
#include "court/hud/emoji/UIGameplayEmojiPanelView.h"
#include "ui/views/ViewController.h"

class UIGameplayEmojiPanelViewController final
    : public Marrowvale::UI::ViewControllerImplementation<UIGameplayEmojiPanelView> {
public:
    UIGameplayEmojiPanelViewController(UIGameplayEmojiPanelView& view, const UIEmojiAssetsFactory& emojis)
        : ViewControllerImplementation(view), emojis(emojis) {}

    // `say` is called with the id of the emoji or phrase that the player has chosen.
    void Setup(UIEmojiPanelButton::Callback say, std::function<void()> onMute, bool isMuted);

    void Present() override { TView().DisplayEmojiPanelView(); }
    void Back() override { TView().OnBackPressed(); }

private:
    const UIEmojiAssetsFactory& emojis;
};
