#pragma once

#include "court/hud/emoji/UIBubble.h"
#include "platform/data/Fields.h"

// A player's emoji.
class UIEmojiBubble final : public UIBubble {
public:
    Platform::Ref<Platform::RectTransform> triangle, background;
    Platform::Ref<Platform::Picture> emoji, bg, forfeitBg;

    // Once it has its place: it reaches back where the canvas ends.
    void SetScale(float scale) override;
    void SetNormalEmoji() { SetEmojiScale(1.0f); }
    void SetForfeit() { SetEmojiScale(0.7f); }
    void ShowEmoji(std::shared_ptr<const Platform::Sprite> sprite);
    // To that of somebody who has given up.
    void ChangeBg();
    void Hide() override;

    // One of these, once, for any other than the player in a match.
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
