#pragma once

#include <deque>
#include <map>

#include "court/hud/emoji/UIExpressionHandler.h"
#include "court/hud/scores/IUIGameplayScoreChangeView.h"
#include "court/hud/scores/IUIGameplayScoresView.h"
#include "platform/data/Fields.h"
#include "ui/views/CanvasView.h"

enum class UIMessageType { MessageScoreChanged };

// Something that has the screen of a match for itself for a while.
struct UIMessageWrapper {
    float ExposureTime = 0.0f;  // seconds
    std::function<void()> OnStartAction;
    UIMessageType MessageType = UIMessageType::MessageScoreChanged;
};

// The canvas over a match's court: the scoreboard and the overlay between two points.
class UIGameplayView final : public Marrowvale::UI::CanvasView {
public:
    Platform::Ref<Platform::SceneObject> safeArea;  // clear of the device's corners

    Platform::Camera& UICamera() const { return *Canvas().camera; }
    IUIGameplayScoresView& GameplayScoresView() { return scoresView ? *scoresView : noScores; }
    IUIGameplayScoreChangeView& ScoreChangeView() { return scoreChangeView ? *scoreChangeView : noScoreChange; }

    // Both become part of this view.
    void SetScoresView(Platform::Ref<IUIGameplayScoresView> view);
    // Whether the new score covers the court now.
    std::function<void(bool isShown)> onScoreChange;
    void SetScoreChangeAnimationView(Platform::Ref<IUIGameplayScoreChangeView> view);

    void Setup(const UIGameplayPlayerData& home, const UIGameplayPlayerData& visitor, UIBlurCamera* courtBlur,
               float intermissionDuration);
    void SetupHomeScore(const std::string& homeScore, const std::string& visitorScore);
    void SetupOpponentScore(const std::string& homeScore, const std::string& visitorScore);
    // Once the court is to be seen again.
    void ShowMatchPointMessage(bool fromPlayer);
    void ShowDeuceMessage();

    // By the player's id in the match. Nothing is seen of who has no handler.
    void SetExpressionHandler(int32_t publicId, std::unique_ptr<UIExpressionHandler> handler);
    void ShowEmoji(int32_t publicId, const std::string& emojiId);
    void ShowSpeech(int32_t publicId, const std::string& emojiId);

    void OnResized() override;

    FIELDS_AFTER(CanvasView, safeArea)

private:
    void CoverCourt(bool isCovered);
    void AnnounceIfSeen();
    void EnqueueMessage(UIMessageWrapper message);
    void StartMessage();

    UINullGameplayScores noScores;
    UINullGameplayScoreChange noScoreChange;
    Platform::Ref<IUIGameplayScoresView> scoresView;
    Platform::Ref<IUIGameplayScoreChangeView> scoreChangeView;
    bool isCourtCovered = false;                // by the new score
    std::deque<UIMessageWrapper> messageQueue;  // the first one is to be seen
    std::map<int32_t, std::unique_ptr<UIExpressionHandler>> expressionHandlers;
};
