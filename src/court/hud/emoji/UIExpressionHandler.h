#pragma once

#include "court/hud/emoji/IUIBubblePositionCalculator.h"
#include "court/hud/emoji/UIEmojiAssetsFactory.h"
#include "court/hud/emoji/UIEmojiBubble.h"
#include "court/hud/emoji/UISpeechBubble.h"

// Shows what one player says, either in an emoji bubble or in a speech bubble. Only one of them is visible at a time.
class UIExpressionHandler {
public:
    // The bubbles are owned by the view to which they are added.
    UIExpressionHandler(const UIEmojiAssetsFactory& emojis, UIEmojiBubble& emojiBubble, UISpeechBubble& speechBubble)
        : emojis(emojis), emojiBubble(&emojiBubble), speechBubble(&speechBubble) {}
    UIExpressionHandler(const UIExpressionHandler&) = delete;
    ~UIExpressionHandler();

    // Call this before anything is shown.
    void SetPositionCalculator(std::unique_ptr<IUIBubblePositionCalculator> calculator) {
        positionCalculator = std::move(calculator);
    }
    void SetParent(Platform::SceneObject& parent);
    void SetReferenceResolution(Platform::Vector2 resolution) {
        positionCalculator->SetReferenceResolution(resolution);
    }

    // Emoji and phrases are shown only if the player hasn't muted the chat.
    void SetupEmojiBubble(const std::string& emojiId);
    // Ignores an unknown id, which the opponent's device may send.
    void SetupSpeechBubble(const std::string& messageId);
    // Shows a text that has already been localized.
    void SetupCoachSpeechBubble(const std::string& speechContent);
    // Shows the sign of a player who has forfeited.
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
