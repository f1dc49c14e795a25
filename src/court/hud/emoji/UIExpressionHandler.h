#pragma once

#include "court/hud/emoji/IUIBubblePositionCalculator.h"
#include "court/hud/emoji/UIEmojiAssetsFactory.h"
#include "court/hud/emoji/UIEmojiBubble.h"
#include "court/hud/emoji/UISpeechBubble.h"

// What one player says, in two bubbles of which one at most is to be seen.
class UIExpressionHandler {
public:
    // The bubbles belong to the view that they are put into.
    UIExpressionHandler(const UIEmojiAssetsFactory& emojis, UIEmojiBubble& emojiBubble, UISpeechBubble& speechBubble)
        : emojis(emojis), emojiBubble(&emojiBubble), speechBubble(&speechBubble) {}
    UIExpressionHandler(const UIExpressionHandler&) = delete;
    ~UIExpressionHandler();

    // Before anything is shown.
    void SetPositionCalculator(std::unique_ptr<IUIBubblePositionCalculator> calculator) {
        positionCalculator = std::move(calculator);
    }
    void SetParent(Platform::SceneObject& parent);
    void SetReferenceResolution(Platform::Vector2 resolution) {
        positionCalculator->SetReferenceResolution(resolution);
    }

    // Emojis and messages are only shown while the player has the chat on.
    void SetupEmojiBubble(const std::string& emojiId);
    // Nothing happens for an unknown message: its id comes from the other player.
    void SetupSpeechBubble(const std::string& messageId);
    // In the words of the player's language already.
    void SetupCoachSpeechBubble(const std::string& speechContent);
    // The sign of somebody who has given up.
    void SetupForfeitBubble(std::shared_ptr<const Platform::Sprite> forfeitSprite);
    void ChangeBg() { emojiBubble->ChangeBg(); }
    void Hide() {
        emojiBubble->Hide();
        speechBubble->Hide();
    }

private:
    bool IsMuted() const;
    void Follow(UIBubble& bubble);
    void Place(UIBubble& bubble) const;

    const UIEmojiAssetsFactory& emojis;
    const Platform::Ref<UIEmojiBubble> emojiBubble;
    const Platform::Ref<UISpeechBubble> speechBubble;
    std::unique_ptr<IUIBubblePositionCalculator> positionCalculator;
};
