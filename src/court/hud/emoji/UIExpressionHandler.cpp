#include "court/hud/emoji/UIExpressionHandler.h"

#include "ui/views/Framework.h"

UIExpressionHandler::~UIExpressionHandler() {
    if (emojiBubble) emojiBubble->SetUpdatePositionCallback({});
    if (speechBubble) speechBubble->SetUpdatePositionCallback({});
}

void UIExpressionHandler::SetParent(Platform::SceneObject& parent) {
    emojiBubble->SetParent(parent);
    speechBubble->SetParent(parent);
}

void UIExpressionHandler::Place(UIBubble& bubble) const {
    bubble.SetAnchor(positionCalculator->CalculateBubblePosition());
    bubble.SetScale(positionCalculator->CalculateBubbleScale());
}

void UIExpressionHandler::Follow(UIBubble& bubble) {
    Place(bubble);  // so that its first frame is right
    bubble.SetUpdatePositionCallback([this, &bubble] { Place(bubble); });
}

void UIExpressionHandler::SetupEmojiBubble(const std::string& emojiId) {
    if (IsMuted) return;
    speechBubble->Hide();
    Follow(*emojiBubble);
    emojiBubble->SetNormalEmoji();
    emojiBubble->ShowEmoji(emojis.GetEmojiSprite(emojiId));
}

void UIExpressionHandler::SetupSpeechBubble(const std::string& messageId) {
    const SpeechBubbleDataAsset* message = emojis.Collection().GetSpeechBubbleData(messageId);
    if (IsMuted || !message) return;
    emojiBubble->Hide();
    SetupCoachSpeechBubble(
        Marrowvale::UI::Framework::Of(speechBubble->GetEngine()).localize(message->messageLocalizationKey));
}

void UIExpressionHandler::SetupCoachSpeechBubble(const std::string& speechContent) {
    Follow(*speechBubble);
    speechBubble->ShowText(speechContent);
}

void UIExpressionHandler::SetupForfeitBubble(std::shared_ptr<const Platform::Sprite> forfeitSprite) {
    speechBubble->Hide();
    Follow(*emojiBubble);
    emojiBubble->SetForfeit();
    emojiBubble->ShowEmoji(std::move(forfeitSprite));
}
