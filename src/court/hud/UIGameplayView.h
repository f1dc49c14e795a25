#pragma once

#include <deque>
#include <map>

#include "court/hud/emoji/UIExpressionHandler.h"
#include "court/hud/scores/IUIGameplayScoreChangeView.h"
#include "court/hud/scores/IUIGameplayScoresView.h"
#include "platform/data/Fields.h"
#include "ui/views/CanvasView.h"

enum class UIMessageType { MessageScoreChanged };

// A message in an overlay over the court. Messages wait in a queue and are shown one after the other.
struct UIMessageWrapper {
    float ExposureTime = 0.0f;  // in seconds
    std::function<void()> OnStartAction;
    UIMessageType MessageType = UIMessageType::MessageScoreChanged;
};

// The canvas over the court during a match. It contains the scoreboard, and the overlay that shows the new score after
// a point.
class UIGameplayView final : public Marrowvale::UI::CanvasView {
public:
    Platform::Ref<Platform::SceneObject> safeArea;  // the area inside the screen's rounded corners

    Platform::Camera& UICamera() const { return *Canvas().camera; }
    IUIGameplayScoresView& GameplayScoresView() { return scoresView ? *scoresView : noScores; }
    IUIGameplayScoreChangeView& ScoreChangeView() { return scoreChangeView ? *scoreChangeView : noScoreChange; }

    // Adds the scoreboard to this view.
    void SetScoresView(Platform::Ref<IUIGameplayScoresView> view);
    // Called with true when the overlay with the new score covers the court, and with false when the court is visible
    // again.
    std::function<void(bool isShown)> onScoreChange;
    void SetScoreChangeAnimationView(Platform::Ref<IUIGameplayScoreChangeView> view);

    void Setup(const UIGameplayPlayerData& home, const UIGameplayPlayerData& visitor, UIBlurCamera* courtBlur,
               float intermissionDuration);
    void SetupHomeScore(const std::string& homeScore, const std::string& visitorScore);
    void SetupOpponentScore(const std::string& homeScore, const std::string& visitorScore);
    // The next two functions show a banner as soon as the court is visible.
    void ShowMatchPointMessage(bool fromPlayer);
    void ShowDeuceMessage();

    // In the next three functions, publicId is the player's id in the match. If a player has no handler, their emoji
    // and phrases are ignored.
    void SetExpressionHandler(int32_t publicId, std::unique_ptr<UIExpressionHandler> handler);
    void ShowEmoji(int32_t publicId, const std::string& emojiId);
    void ShowSpeech(int32_t publicId, const std::string& emojiId);

    void OnResized() override;

    FIELDS_AFTER(CanvasView, safeArea)

private:
    void CoverCourt(bool isCovered);
    void ShowBannerIfCourtVisible();
    void EnqueueMessage(UIMessageWrapper message);
    void StartMessage();

    UINullGameplayScores noScores;
    UINullGameplayScoreChange noScoreChange;
    Platform::Ref<IUIGameplayScoresView> scoresView;
    Platform::Ref<IUIGameplayScoreChangeView> scoreChangeView;
    bool isCourtCovered = false;                // whether the overlay with the new score hides the court
    std::deque<UIMessageWrapper> messageQueue;  // the first message is on the screen
    std::map<int32_t, std::unique_ptr<UIExpressionHandler>> expressionHandlers;
};
