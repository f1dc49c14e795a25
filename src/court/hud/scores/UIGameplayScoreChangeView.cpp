#include "court/hud/scores/UIGameplayScoreChangeView.h"

#include "stage/Stage.h"
#include "ui/blur/UIBlurCamera.h"
#include "ui/views/Framework.h"

using Marrowvale::UI::Framework;
using namespace Platform;

namespace {

constexpr const char* ScoreChangePlayerClip = "ScoreChangePlayer";
constexpr const char* ScoreChangeOpponentClip = "ScoreChangeOpponent";
constexpr const char* BlurredCourt = "_BackgroundBlurTex";

}  // namespace

void UIGameplayScoreChangeView::OnCreated() {
    subscriptions.push_back(animation->onClipEvent.Add([this](const std::string& name) {
        if (name == "UpdateScore") UpdateScore();
        if (name == "OnBackgroundBecameOpaque") OnBackgroundBecameOpaque();
        if (name == "OnAnimationEnded") OnAnimationEnded();
    }));
    UpdateScore();
    Object().SetActive(false);
}

void UIGameplayScoreChangeView::Setup(const UIGameplayPlayerData& home, const UIGameplayPlayerData& visitor,
                                      UIBlurCamera* courtBlur, float newIntermissionDuration,
                                      std::function<void()> scoreChangeEnded) {
    playerName->SetText(RichText::Escape(home.name));
    opponentName->SetText(RichText::Escape(visitor.name));
    winner->SetSprite(home.cheeringImage);
    loser->SetSprite(home.grievingImage);
    blurCamera = courtBlur;
    court->Object().SetActive(courtBlur != nullptr);
    intermissionDuration = newIntermissionDuration;
    if (scoreChangeEnded) subscriptions.push_back(ScoreChangeEnded.Add(std::move(scoreChangeEnded)));
}

// Adapts the speed of the animation clips to the pause between two points. OnCreated() would be too early for this,
// because the length of the pause is known only after Setup().
void UIGameplayScoreChangeView::OnStart() {
    for (const char* clip : {ScoreChangePlayerClip, ScoreChangeOpponentClip})
        animation->SetSpeed(clip, 1.0f / intermissionDuration);
}

void UIGameplayScoreChangeView::SetPlayerScored(const std::string& homeScore, const std::string& visitorScore) {
    SetScore(homeScore, visitorScore);
    animation->Play(ScoreChangePlayerClip);
}

void UIGameplayScoreChangeView::SetOpponentScored(const std::string& homeScore, const std::string& visitorScore) {
    SetScore(homeScore, visitorScore);
    animation->Play(ScoreChangeOpponentClip);
}

void UIGameplayScoreChangeView::SetScore(const std::string& homeScore, const std::string& visitorScore) {
    if (blurCamera && Framework::Of(GetEngine()).MayBlur()) blurCamera->RunDynamic(BlurredCourt);
    // Other views may have been added to the screen since the last point, so move this view in front of them.
    Object().SetAsLastSibling();
    Object().SetActive(true);
    playerScore = homeScore;
    opponentScore = visitorScore;
}

void UIGameplayScoreChangeView::Hide() {
    Stop();
    OnAnimationEnded();
}

void UIGameplayScoreChangeView::Stop() {
    animation->Stop();
    if (blurCamera) blurCamera->StopBlur();
}

void UIGameplayScoreChangeView::UpdateScore() {
    textPlayerScore->SetText(playerScore);
    textOpponentScore->SetText(opponentScore);
}

// Stops updating the blurred image of the court, because the overlay now hides all movement behind it.
void UIGameplayScoreChangeView::OnBackgroundBecameOpaque() {
    if (blurCamera && Framework::Of(GetEngine()).MayBlur()) blurCamera->RunStatic(BlurredCourt);
}

void UIGameplayScoreChangeView::OnAnimationEnded() {
    Object().SetActive(false);
    if (blurCamera) blurCamera->StopBlur();
    ScoreChangeEnded();
}

void UIGameplayScoreChangeView::OnLateFrame() {
    if (!blurCamera) return;
    const auto blurred = Stage::Of(GetEngine())->rendering.Globals().Get<std::shared_ptr<const Texture>>(BlurredCourt);
    if (blurred != court->GetTexture()) court->SetTexture(blurred);
}
