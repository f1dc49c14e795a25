#pragma once

#include "court/hud/emoji/UIBubble.h"
#include "platform/data/Fields.h"

// A bubble with an emoji.
class UIEmojiBubble final : public UIBubble {
public:
    Platform::Ref<Platform::RectTransform> triangle, background;
    Platform::Ref<Platform::Picture> emoji, bg, forfeitBg;

    // Sets the bubble's size. Then moves the bubble to the left if it would extend beyond the canvas's right edge. Call
    // this after placing the bubble.
    void SetScale(float scale) override;
    void SetNormalEmoji() { SetEmojiScale(1.0f); }
    void SetForfeit() { SetEmojiScale(0.7f); }
    void ShowEmoji(std::shared_ptr<const Platform::Sprite> sprite);
    // Switches to the background that marks a player who has forfeited.
    void ChangeBg();
    void Hide() override;

    // By default, the bubble is set up for the local player during a match. To use it for the opponent or at the end of
    // a match, call one of the next three functions once.
    void SetOpponent();
    void SetMatchEndPlayer();
    void SetMatchEndOpponent();

    FIELDS_AFTER(UIBubble, triangle, background, emoji, bg, forfeitBg)

private:
    void SetEmojiScale(float scale) { emoji->Object().transform.localScale = {scale, scale, 1.0f}; }
    void SetBackgroundScale(float x);
    void ShowForfeit(bool shown);
    void Turn(float degrees, Platform::Vector2 position);
};
