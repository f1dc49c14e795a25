#include "court/hud/emoji/UIExpressionHandler.h"

#include <algorithm>

#include "core/device/MatchPreferences.h"
#include "stage/Stage.h"
#include "ui/views/Framework.h"
#include "ui/widgets/UISafeArea.h"

namespace {

// How far the bubble moves to the right if there is no room for it above the player's stamina bar, in canvas units.
constexpr float ShiftBesideStaminaBar = 170.0f;

// Returns the highest position at which a bubble of this scale doesn't cover the scoreboard.
float HighestPlace(const UIBubble& bubble, float scale) {
    constexpr float Scores = 226.0f, Bubble = 260.0f;
    const Platform::Engine& engine = bubble.GetEngine();
    const float canvas = bubble.root->Parent()->Size().y;
    const float notch = UISafeAreaUtils::VerticalOffset(engine).x / Platform::Stage::Of(engine)->screen.Height();
    return canvas * (1.0f - notch) - Scores - Bubble * scale;
}

}  // namespace

UIExpressionHandler::~UIExpressionHandler() {
    if (emojiBubble) emojiBubble->SetUpdatePositionCallback({});
    if (speechBubble) speechBubble->SetUpdatePositionCallback({});
}

bool UIExpressionHandler::IsMuted() const {
    auto& device = Marrowvale::Preferences::Of(speechBubble->GetEngine());
    return Marrowvale::MatchPreferences(device).GetGameplayChatMuted();
}

void UIExpressionHandler::SetParent(Platform::SceneObject& parent) {
    emojiBubble->SetParent(parent);
    speechBubble->SetParent(parent);
}

void UIExpressionHandler::Place(UIBubble& bubble) const {
    const float scale = positionCalculator->CalculateBubbleScale();
    Platform::Vector2 place = positionCalculator->CalculateBubblePosition();
    const float tooHigh = place.y - HighestPlace(bubble, scale);
    if (tooHigh > 0.0f) place = {place.x + ShiftBesideStaminaBar, place.y - tooHigh};
    bubble.SetAnchor(place);
    bubble.SetScale(scale);
}

void UIExpressionHandler::Follow(UIBubble& bubble) {
    Place(bubble);  // the callback below might not run before the next frame
    bubble.SetUpdatePositionCallback([this, &bubble] { Place(bubble); });
}

void UIExpressionHandler::SetupEmojiBubble(const std::string& emojiId) {
    if (IsMuted()) return;
    speechBubble->Hide();
    Follow(*emojiBubble);
    emojiBubble->SetNormalEmoji();
    emojiBubble->ShowEmoji(emojis.GetEmojiSprite(emojiId));
}

void UIExpressionHandler::SetupSpeechBubble(const std::string& messageId) {
    const SpeechBubbleDataAsset* message = emojis.Collection().GetSpeechBubbleData(messageId);
    if (!message || IsMuted()) return;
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
