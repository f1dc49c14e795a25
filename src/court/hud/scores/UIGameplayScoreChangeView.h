#pragma once

#include "court/hud/scores/IUIGameplayScoreChangeView.h"
#include "platform/data/Fields.h"
#include "platform/loop/Event.h"
#include "stage/animation/ClipPlayer.h"
#include "stage/ui/drawing/Picture.h"
#include "stage/ui/drawing/RawPicture.h"
#include "stage/ui/text/Text.h"

// A band across the screen that shows the new score and the local player's reaction. It has one animation clip for
// points that the local player wins, and another one for points that the opponent wins. An event in the clip tells this
// view when to change the numbers.
//
// The clips are stretched or shortened, so that one second of a clip lasts as long as the pause between two points.
class UIGameplayScoreChangeView final : public Platform::Behaviour, public IUIGameplayScoreChangeView {
public:
    using Text = Platform::Ref<Platform::Text>;

    Text textPlayerScore, textOpponentScore, playerName, opponentName;
    Platform::Ref<Platform::Picture> winner, loser;  // the local player after winning or losing a point
    Platform::Ref<Platform::RawPicture> court;       // the blurred court in the background
    Platform::Ref<Platform::ClipPlayer> animation;

    Platform::Event<> ScoreChangeEnded;

    void SetParent(Platform::SceneObject& parent) override { Object().SetParent(parent); }
    void Setup(const UIGameplayPlayerData& home, const UIGameplayPlayerData& visitor, UIBlurCamera* courtBlur,
               float intermissionDuration, std::function<void()> scoreChangeEnded) override;
    void SetPlayerScored(const std::string& homeScore, const std::string& visitorScore) override;
    void SetOpponentScored(const std::string& homeScore, const std::string& visitorScore) override;
    void Hide() override;
    // Freezes the animation in its current state. ScoreChangeEnded isn't raised.
    void Stop();

    void OnCreated() override;
    void OnStart() override;
    void OnLateFrame() override;

    FIELDS(textPlayerScore, textOpponentScore, playerName, opponentName, winner, loser, court, animation)

private:
    void SetScore(const std::string& homeScore, const std::string& visitorScore);
    void UpdateScore();
    void OnBackgroundBecameOpaque();
    void OnAnimationEnded();

    Platform::Ref<UIBlurCamera> blurCamera;
    std::string playerScore = "0", opponentScore = "0";
    float intermissionDuration = 1.0f;  // in seconds
    std::vector<Platform::Subscription> subscriptions;
};
