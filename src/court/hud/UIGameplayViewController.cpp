#include "court/hud/UIGameplayViewController.h"

#include "court/hud/emoji/UIGameplayEmojiPanelViewController.h"
#include "metagame/analytics/IAppAnalytics.h"

UIGameplayViewController::UIGameplayViewController(UIGameplayView& view, Analytics::IAppAnalytics& analytics,
                                                   UIGameplayStaminaBarView& barView,
                                                   UIGameplayStaminaBarView& opponentBarView)
    : ViewControllerImplementation(view), analytics(analytics), barView(&barView), opponentBarView(&opponentBarView) {}

void UIGameplayViewController::Setup(const UIGameplayPlayerData& home, const UIGameplayPlayerData& visitor,
                                     UIBlurCamera* courtBlur, float intermissionDuration) {
    TView().Setup(home, visitor, courtBlur, intermissionDuration);
    TView().GameplayScoresView().SetPlayerImage(home.image);
    TView().GameplayScoresView().SetOpponentImage(visitor.image);
}

void UIGameplayViewController::SetupForfeitButton(std::function<void()> callback) {
    forfeitCallback = std::move(callback);
    TView().GameplayScoresView().SetupForfeitButton([this] {
        if (forfeitCallback) forfeitCallback();
    });
}

void UIGameplayViewController::SetupSkipCallback(std::function<void()> callback) {
    skipCallback = std::move(callback);
    TView().GameplayScoresView().SetupSkipCallback([this] {
        if (skipCallback) skipCallback();
    });
}

// Returns whether emoji and phrases appear on the end screen. Until the end screen has announced the winner, they
// appear over the court instead.
bool UIGameplayViewController::IsChatOnEndScreen() {
    return MatchHandler().MatchEnded() && MatchHandler().VictoryAnimationCompleted();
}

void UIGameplayViewController::ReportEmoji(const std::string& emojiId, int32_t playerScore, int32_t opponentScore) {
    analytics.SendEmoji(IsChatOnEndScreen() ? "endScreen" : "gameplay", emojiId, playerScore, opponentScore);
}

void UIGameplayViewController::ShowEmoji(int32_t publicId, const std::string& emojiId, int32_t playerScore,
                                         int32_t opponentScore) {
    ReportEmoji(emojiId, playerScore, opponentScore);
    if (IsChatOnEndScreen()) {
        MatchHandler().ShowEmojiOnMatchEnd(publicId, emojiId);
    } else {
        TView().ShowEmoji(publicId, emojiId);
    }
}

void UIGameplayViewController::ShowSpeech(int32_t publicId, const std::string& emojiId, int32_t playerScore,
                                          int32_t opponentScore) {
    ReportEmoji(emojiId, playerScore, opponentScore);
    if (IsChatOnEndScreen()) {
        MatchHandler().ShowSpeechOnMatchEnd(publicId, emojiId);
    } else {
        TView().ShowSpeech(publicId, emojiId);
    }
}

void UIGameplayViewController::SetEmojiPanelViewController(UIGameplayEmojiPanelViewController& panel) {
    emojiPanel = &panel;
    TView().onScoreChange = [this](bool isShown) {
        if (emojiPanel) emojiPanel->TView().SetButtonShown(!isShown);
    };
    AttachViewController(panel);
}

void UIGameplayViewController::Present() {
    IUIGameplayScoresView& scores = TView().GameplayScoresView();
    scores.PlayEnterAnimation();
    TView().Canvas().Update();  // lay out the scoreboard before reading its position
    if (UpdateUiScreenHeightRatioCallback) UpdateUiScreenHeightRatioCallback(scores.TopHudScreenHeightRatio());
}

void UIGameplayViewController::OnApplicationBackKeyPressed() {
    TopPresentedViewController().Back();
    if (emojiPanel) emojiPanel->Back();
    if (skipCallback) skipCallback();
}

void UIGameplayViewController::HideEverything() {
    IUIGameplayScoresView& scores = TView().GameplayScoresView();
    scores.HideScores();
    scores.HideForfeit();
    scores.HideSkipButton();
    HideChangeScoreView();
}

void UIGameplayViewController::OnMatchEnded() {
    HideEverything();
    if (emojiPanel) emojiPanel->TView().UpdateEmojiButtonPosition();
    const Platform::Ref<ViewController> above = PresentedViewController();
    DismissPresentedViewController();
    if (above) above->Destroy();
}

void UIGameplayViewController::Destroy() {
    for (const auto& bar : {barView, opponentBarView}) {
        if (bar) bar->Object().Destroy();
    }
    ViewController::Destroy();
}
