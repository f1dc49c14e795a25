#pragma once

#include "court/hud/IMatchHandler.h"
#include "court/hud/IUIGameplayViewController.h"
#include "court/hud/UIGameplayView.h"
#include "court/hud/stamina/UIGameplayStaminaBarView.h"
#include "ui/views/ViewController.h"

namespace Analytics {
class IAppAnalytics;
}

class UIGameplayEmojiPanelViewController;

// The screen that is shown during a match. The match's systems update its contents. The code that runs the match must
// call SetMatchHandler() before the match, and OnMatchEnded() after it.
class UIGameplayViewController final : public Marrowvale::UI::ViewControllerImplementation<UIGameplayView>,
                                       public IUIGameplayViewController {
public:
    // Takes ownership of the two stamina bars, which are above the players' heads.
    UIGameplayViewController(UIGameplayView& view, Analytics::IAppAnalytics& analytics,
                             UIGameplayStaminaBarView& barView, UIGameplayStaminaBarView& opponentBarView);

    // Present() calls this callback with the position of the scoreboard's lower edge: 0 is the bottom of the screen,
    // and 1 is the top.
    std::function<void(float)> UpdateUiScreenHeightRatioCallback;

    void SetMatchHandler(Platform::Ref<Gameplay::IMatchHandler> handler) { matchHandler = handler; }
    // Passes the reward handler on to the match handler, so call SetMatchHandler() first.
    void SetRewardHandler(std::unique_ptr<Gameplay::IMatchRewardHandler> handler) {
        MatchHandler().SetRewardHandler(std::move(handler));
    }
    void Setup(const UIGameplayPlayerData& home, const UIGameplayPlayerData& visitor, UIBlurCamera* courtBlur,
               float intermissionDuration);
    void SetupSkipCallback(std::function<void()> callback);

    // Sets the object that shows a player's emoji and phrases. publicId is the player's id in the match.
    void SetExpressionHandler(int32_t publicId, std::unique_ptr<UIExpressionHandler> handler) {
        TView().SetExpressionHandler(publicId, std::move(handler));
    }
    // Adds the panel with which the player sends emoji and phrases. It is shown together with this screen.
    void SetEmojiPanelViewController(UIGameplayEmojiPanelViewController& panel);

    // Hides everything that isn't needed after the match. The end screen then appears in front of this screen.
    void OnMatchEnded();
    void HideEverything();
    void HideTrophies() { TView().GameplayScoresView().HideTrophies(); }

    void Present() override;
    void Dismiss() override { MatchHandler().Destroy(); }
    void Destroy() override;
    void OnApplicationPause(bool paused) override { MatchHandler().OnApplicationPause(paused); }
    void OnApplicationBackKeyPressed() override;

    Marrowvale::UI::View& View() const override { return TView(); }
    void SetupForfeitButton(std::function<void()> callback) override;
    void ShowEmoji(int32_t publicId, const std::string& emojiId, int32_t playerScore, int32_t opponentScore) override;
    void ShowSpeech(int32_t publicId, const std::string& emojiId, int32_t playerScore, int32_t opponentScore) override;
    Platform::Camera& UICamera() const override { return TView().UICamera(); }
    Platform::Ref<Gameplay::IECSStaminaView> GetStaminaView() const override {
        return TView().GameplayScoresView().GetStaminaView();
    }
    Platform::Ref<Gameplay::IECSStaminaView> GetStaminaView3D() const override { return barView; }
    Platform::Ref<Gameplay::IECSStaminaView> GetStaminaView3DOpponent() const override { return opponentBarView; }
    IUIGameplayScoresView& GetGameplayScoresView() const override { return TView().GameplayScoresView(); }
    Platform::SceneObject& GetBarTransform() const override { return barView->Object(); }
    Platform::SceneObject& GetOpponentBarTransform() const override { return opponentBarView->Object(); }

    void Show2ndServeMessage(bool fromPlayer) override { TView().GameplayScoresView().Show2ndServeMessage(fromPlayer); }
    void ShowMatchPointMessage(bool fromPlayer) override { TView().ShowMatchPointMessage(fromPlayer); }
    void ShowDeuceMessage() override { TView().ShowDeuceMessage(); }
    void HideHuds() override { TView().GameplayScoresView().HideStringsHud(); }

    void ShowScores() override { TView().GameplayScoresView().ShowScores(); }
    void HideScores() override { TView().GameplayScoresView().HideScores(); }
    void HideHosting() override { TView().GameplayScoresView().HideHosting(); }
    void SetService(bool isHome) override { TView().GameplayScoresView().SetService(isHome); }
    void SetupScore(const std::string& homeScore, const std::string& visitorScore) override {
        TView().GameplayScoresView().SetupScore(homeScore, visitorScore);
    }
    void SetupHomeScore(const std::string& homeScore, const std::string& visitorScore) override {
        TView().SetupHomeScore(homeScore, visitorScore);
    }
    void SetupOpponentScore(const std::string& homeScore, const std::string& visitorScore) override {
        TView().SetupOpponentScore(homeScore, visitorScore);
    }
    void HideChangeScoreView() override { TView().ScoreChangeView().Hide(); }

private:
    bool IsChatOnEndScreen();
    void ReportEmoji(const std::string& emojiId, int32_t playerScore, int32_t opponentScore);
    Gameplay::IMatchHandler& MatchHandler() { return matchHandler ? *matchHandler : noHandler; }

    Analytics::IAppAnalytics& analytics;
    const Platform::Ref<UIGameplayStaminaBarView> barView, opponentBarView;
    Gameplay::NullMatchHandler noHandler;
    Platform::Ref<Gameplay::IMatchHandler> matchHandler;
    Platform::Ref<UIGameplayEmojiPanelViewController> emojiPanel;
    std::function<void()> forfeitCallback, skipCallback;
};
