/*
 * Turns the state of a target game into labels, pictures and visible or hidden objects. Setup()
 * resets the HUD and stores the prizes, which each later SetScore() searches for the next goal.
 * IntroStarted() and GameplayStarted() open and close the notice about stats, and both message
 * functions share ShowMessage(), which also updates the round label.
 */
#include "court/hud/bullseye/UIBullseyeHUDView.h"

#include <algorithm>

#include "ui/views/Framework.h"

namespace {

std::string RoundText(Platform::Engine& engine, const std::string& number) {
    return Marrowvale::UI::Framework::Of(engine).localize("tournaments_round") + " " + number;
}

}  // namespace

void UIBullseyeHUDView::OnCreated() {
    RegularView::OnCreated();
    click = continueButton->onClick.Add([this] { OnClickContinue(); });
}

void UIBullseyeHUDView::Setup(int32_t ballsLeft, std::vector<UIBullseyeHUDRewardInfo> rewards) {
    // SetScore() below reads these rewards, so they must be stored first.
    rewardInfos = std::move(rewards);
    SetScore(0);
    SetBallsLeft(ballsLeft);
    roundLabel->SetText(RoundText(GetEngine(), "1"));
    for (const auto& object : {gameMessage, lockedStats, background}) object->SetActive(false);
    for (const auto& object : hideUntilStart) object->SetActive(false);
}

void UIBullseyeHUDView::SetScore(int32_t score) {
    scoreLabel->SetText(std::to_string(score));
    // Takes the first prize whose score is strictly higher, so the prizes must be in ascending
    // order. With prizes at 10, 20 and 30, a score of 20 selects 30, and a score of 30 hides the
    // next prize.
    const auto next = std::ranges::find_if(rewardInfos, [&](const auto& reward) { return reward.Score > score; });
    nextPrize->SetActive(next != rewardInfos.end());
    if (next == rewardInfos.end()) return;
    scoreToNextPrize->SetText(std::to_string(next->Score));
    prizePicture->SetSprite(next->Sprite);
}

void UIBullseyeHUDView::SetBallsLeft(int32_t ballsLeft) {
    ballsLeftLabel->SetText(ballsLeft == 0 ? "--" : std::to_string(ballsLeft));
}

void UIBullseyeHUDView::IntroStarted() {
    lockedStats->SetActive(true);
    background->SetActive(true);
    animLockedStats->Play();
}

void UIBullseyeHUDView::GameplayStarted() {
    for (const auto& object : hideUntilStart) object->SetActive(true);
    // If the intro was never shown, there is no notice to play backwards.
    if (!lockedStats->IsActive()) return;
    animLockedStats->PlayReverse(0.0, [this] {
        lockedStats->SetActive(false);
        background->SetActive(false);
    });
}

void UIBullseyeHUDView::ShowMessage(const std::string& message) {
    // The check for an empty message keeps size() - 1 from wrapping around, which would make
    // substr() throw.
    const std::string text = RoundText(GetEngine(), message.substr(message.empty() ? 0 : message.size() - 1));
    messageLabel->SetText(text);
    roundLabel->SetText(text);
    gameMessage->SetActive(true);
}

void UIBullseyeHUDView::DisplayMessage(const std::string& message) {
    ShowMessage(message);
    animMessage->Play(0.0, [this] { gameMessage->SetActive(false); });
}

void UIBullseyeHUDView::DisplayEnding(const std::string& message) { ShowMessage(message); }
