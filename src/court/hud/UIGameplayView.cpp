#include "court/hud/UIGameplayView.h"

#include "platform/loop/Engine.h"

namespace {

constexpr float ScoreChangeSeconds = 2.6f;

}  // namespace

void UIGameplayView::SetScoresView(Platform::Ref<IUIGameplayScoresView> view) {
    scoresView = view;
    scoresView->SetParent(*safeArea);
}

void UIGameplayView::SetScoreChangeAnimationView(Platform::Ref<IUIGameplayScoreChangeView> view) {
    scoreChangeView = view;
    scoreChangeView->SetParent(Object());
}

void UIGameplayView::Setup(const UIGameplayPlayerData& home, const UIGameplayPlayerData& visitor,
                           UIBlurCamera* courtBlur, float intermissionDuration) {
    IUIGameplayScoresView& scores = GameplayScoresView();
    scores.Setup(home, visitor, UICamera());
    scores.SetupPlayerAttributes(home.stringAttributes);
    scores.SetupOpponentAttributes(visitor.stringAttributes);
    ScoreChangeView().Setup(home, visitor, courtBlur, intermissionDuration, [this] {
        GameplayScoresView().OnScoreChangeEnd();
        CoverCourt(false);
    });
}

void UIGameplayView::SetupHomeScore(const std::string& homeScore, const std::string& visitorScore) {
    EnqueueMessage({ScoreChangeSeconds, [=, this] {
                        ScoreChangeView().SetPlayerScored(homeScore, visitorScore);
                        if (scoreChangeView) CoverCourt(true);
                    }});
}

void UIGameplayView::SetupOpponentScore(const std::string& homeScore, const std::string& visitorScore) {
    EnqueueMessage({ScoreChangeSeconds, [=, this] {
                        ScoreChangeView().SetOpponentScored(homeScore, visitorScore);
                        if (scoreChangeView) CoverCourt(true);
                    }});
}

void UIGameplayView::CoverCourt(bool isCovered) {
    isCourtCovered = isCovered;
    if (onScoreChange) onScoreChange(isCovered);
}

void UIGameplayView::ShowMatchPointMessage(bool fromPlayer) {
    GameplayScoresView().ShowMatchPointMessage(fromPlayer);
    ShowBannerIfCourtVisible();
}

void UIGameplayView::ShowDeuceMessage() {
    GameplayScoresView().ShowDeuceMessage();
    ShowBannerIfCourtVisible();
}

// Shows the requested banner now if the court is visible. Otherwise, the banner appears when the overlay with the new
// score disappears.
void UIGameplayView::ShowBannerIfCourtVisible() {
    if (!isCourtCovered) GameplayScoresView().OnScoreChangeEnd();
}

// Adds the message to the queue, unless the queue already contains a message of the same type. The first message in the
// queue is the one on the screen.
void UIGameplayView::EnqueueMessage(UIMessageWrapper message) {
    const bool isKnown =
        std::ranges::find(messageQueue, message.MessageType, &UIMessageWrapper::MessageType) != messageQueue.end();
    if (isKnown) return;
    messageQueue.push_back(std::move(message));
    if (messageQueue.size() == 1) StartMessage();
}

void UIGameplayView::StartMessage() {
    const UIMessageWrapper& message = messageQueue.front();
    Platform::TweenSequence sequence = GetEngine().tweens.Sequence();
    sequence.AppendInterval(message.ExposureTime).SetObject(*this);
    sequence.OnPlay(message.OnStartAction).OnComplete([this] {
        messageQueue.pop_front();
        if (!messageQueue.empty()) StartMessage();
    });
}

void UIGameplayView::SetExpressionHandler(int32_t publicId, std::unique_ptr<UIExpressionHandler> handler) {
    handler->SetParent(Object());
    handler->SetReferenceResolution(GetRect().Size());
    expressionHandlers[publicId] = std::move(handler);
}

void UIGameplayView::OnResized() {
    for (const auto& [_, handler] : expressionHandlers) handler->SetReferenceResolution(GetRect().Size());
}

void UIGameplayView::ShowEmoji(int32_t publicId, const std::string& emojiId) {
    const auto handler = expressionHandlers.find(publicId);
    if (handler != expressionHandlers.end()) handler->second->SetupEmojiBubble(emojiId);
}

void UIGameplayView::ShowSpeech(int32_t publicId, const std::string& emojiId) {
    const auto handler = expressionHandlers.find(publicId);
    if (handler != expressionHandlers.end()) handler->second->SetupSpeechBubble(emojiId);
}
