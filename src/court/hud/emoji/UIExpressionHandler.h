#pragma once

#include "court/hud/emoji/IUIBubblePositionCalculator.h"
#include "court/hud/emoji/UIEmojiAssetsFactory.h"
#include "court/hud/emoji/UIEmojiBubble.h"
#include "court/hud/emoji/UISpeechBubble.h"

// Shows a player's emoji and phrases in bubbles. A new bubble replaces the previous one.
class UIExpressionHandler {
public:
    // Doesn't take ownership of the bubbles. They belong to the view to which SetParent() adds them.
    UIExpressionHandler(const UIEmojiAssetsFactory& emojis, UIEmojiBubble& emojiBubble, UISpeechBubble& speechBubble)
        : emojis(emojis), emojiBubble(&emojiBubble), speechBubble(&speechBubble) {}
    UIExpressionHandler(const UIExpressionHandler&) = delete;
    ~UIExpressionHandler();

    // Sets the object that decides where the bubbles appear. Call this before any other function.
    void SetPositionCalculator(std::unique_ptr<IUIBubblePositionCalculator> calculator) {
        positionCalculator = std::move(calculator);
    }
    void SetParent(Platform::SceneObject& parent);
    void SetReferenceResolution(Platform::Vector2 resolution) {
        positionCalculator->SetReferenceResolution(resolution);
    }

    // Shows the emoji, unless the local player has muted the chat.
    void SetupEmojiBubble(const std::string& emojiId);
    // Shows the phrase, unless the local player has muted the chat. Ignores unknown ids, because the opponent's device
    // might send any id.
    void SetupSpeechBubble(const std::string& messageId);
    // Shows this text in the speech bubble, even if the player has muted the chat. The text must already be localized.
    void SetupCoachSpeechBubble(const std::string& speechContent);
    // Shows `forfeitSprite` in a bubble, to mark the player as the one who has forfeited.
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
