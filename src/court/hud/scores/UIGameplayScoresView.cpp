/*
 * Fills in the two sides of the scoreboard and connects its buttons to the match. Setup() comes
 * first: it writes the player data, starts the enter animations and keeps the camera that
 * TopHudScreenHeightRatio() needs. Banners work in two steps, because their text is prepared while
 * the new score is being shown and the animation starts in OnScoreChangeEnd(). Changes of
 * auto-play come from the buttons or from the `hosting` object, and both ways lead through
 * ChangeHosting(), which keeps that object and the visible controls in step.
 */
#include "court/hud/scores/UIGameplayScoresView.h"

#include "core/util/NumberText.h"
#include "gameplay/simulation/inputs/Hosting.h"
#include "stage/Stage.h"
#include "ui/views/Framework.h"

using Marrowvale::UI::Framework;
using namespace Platform;

void UIGameplayScoresView::OnCreated() {
    // The click handlers read onSkip and onForfeit at the time of the click. The callbacks can
    // therefore be set or replaced later, and a click without a callback does nothing.
    const auto run = [](const Callback& callback) {
        if (callback) callback();
    };
    clicks.push_back(skip->onClick.Add([this, run] { run(onSkip); }));
    clicks.push_back(forfeit->onClick.Add([this, run] { run(onForfeit); }));
    // Each auto-play button is named after the state in which it's visible, so a click on it
    // switches to the opposite state.
    clicks.push_back(hostingOff->onClick.Add([this] { ChangeHosting(true); }));
    clicks.push_back(hostingOn->onClick.Add([this] { ChangeHosting(false); }));
}

void UIGameplayScoresView::Setup(const UIGameplayPlayerData& home, const UIGameplayPlayerData& visitor,
                                 Camera& uiCamera) {
    const auto fill = [](UIGameplayScoresSide& side, UIGameplayStringView& string, const UIGameplayPlayerData& data) {
        side.region->SetupRegion(data.flagId);
        // Escaped, so that markup characters in a player's name appear as plain text.
        side.name->SetText(RichText::Escape(data.name));
        side.trophies->SetText(Utils::FormatNumber(static_cast<double>(data.trophies), {.isGrouped = true}));
        string.Setup(data.stringIcon, data.stringName);
    };
    fill(*player, *playerString, home);
    fill(*opponent, *opponentString, visitor);
    Object().SetActive(enableView);
    playerString->enter->Play();
    opponentString->enter->Play();
    camera = &uiCamera;
}

void UIGameplayScoresView::SetupScore(const std::string& homeScore, const std::string& visitorScore) {
    player->score->SetText(homeScore);
    opponent->score->SetText(visitorScore);
}

void UIGameplayScoresView::SetService(bool isHome) {
    player->serviceDot->SetActive(isHome);
    opponent->serviceDot->SetActive(!isHome);
}

void UIGameplayScoresView::SetupForfeitButton(Callback forfeitCallback) {
    onForfeit = std::move(forfeitCallback);
    forfeit->Object().SetActive(true);
    FollowHosting(true);
    ChangeHosting(false);
}

void UIGameplayScoresView::SetupSkipCallback(Callback skipCallback) {
    skip->Object().SetActive(true);
    onSkip = std::move(skipCallback);
}

void UIGameplayScoresView::ShowScores() {
    for (const auto& part : scores) part->SetActive(true);
}

void UIGameplayScoresView::HideScores() {
    for (const auto& part : scores) part->SetActive(false);
    // Stops listening first, so that a later change of auto-play can't show the controls again.
    // ChangeHosting(false) makes hostingOff visible, so HideHostingParts() has to come last.
    FollowHosting(false);
    ChangeHosting(false);
    HideHostingParts();
}

void UIGameplayScoresView::SetTrophiesShown(bool shown) {
    player->trophiesContainer->SetActive(shown);
    opponent->trophiesContainer->SetActive(shown);
}

void UIGameplayScoresView::Show2ndServeMessage(bool) {
    refereeMessage->ShowMessageAnimated(Framework::Of(GetEngine()).localize("referee_message_2ndserve"));
}

void UIGameplayScoresView::ShowMatchPointMessage(bool fromPlayer) {
    PrepareBanner(fromPlayer ? playerMatchPoint : opponentMatchPoint, "match_point_text");
}

void UIGameplayScoresView::ShowDeuceMessage() { PrepareBanner(deuce, "deuce_text"); }

// Only prepares the banner. If this is called again before OnScoreChangeEnd(), the later gradient
// and text replace the earlier ones.
void UIGameplayScoresView::PrepareBanner(const Gradient& gradient, const char* textKey) {
    const Framework& framework = Framework::Of(GetEngine());
    bannerGradient->SetGradient(gradient);
    bannerText->SetText(framework.ToUpperLocalized(framework.localize(textKey)));
    shouldAnnounceMatchPoint = true;
}

void UIGameplayScoresView::OnScoreChangeEnd() {
    // Clears the flag while reading it, so that each prepared banner is played once. Deuce uses
    // the same trigger as match point.
    if (std::exchange(shouldAnnounceMatchPoint, false)) banner->SetTrigger(AnimatorId("MatchPoint"));
}

float UIGameplayScoresView::TopHudScreenHeightRatio() const {
    // The height of the player's racket string as a share of the screen: 1500 pixels on a screen
    // of 2000 give 0.75. Before Setup() there is no camera, and the result is 0.
    const float height = static_cast<float>(Stage::Of(GetEngine())->screen.Height());
    return camera ? camera->WorldToScreenPoint(playerString->Object().transform.Position()).y / height : 0.0f;
}

void UIGameplayScoresView::AddWifi(SceneObject& icon, bool isLocalPlayer) {
    icon.SetParent(*(isLocalPlayer ? player : opponent)->wifi, true);
    icon.transform.localPosition = {};
}

void UIGameplayScoresView::FollowHosting(bool follow) {
    if (!hosting) return;
    // The callback captures this view, so it must be removed before the view is destroyed.
    hosting->ChangeHostingViewCallback = nullptr;
    if (follow) hosting->ChangeHostingViewCallback = [this](bool isHosting) { ChangeHosting(isHosting); };
}

void UIGameplayScoresView::ChangeHosting(bool isHosting) {
    // After HideHosting(), this does nothing, so a late callback can't bring the hidden buttons
    // back.
    if (!hosting || hosting->HideAutoInput) return;
    hosting->AutoInputEnabled = isHosting;
    hostingOff->Object().SetActive(!isHosting);
    hostingOn->Object().SetActive(isHosting);
    hostingPanel->SetActive(isHosting);
    hostingHint->SetActive(isHosting);
    if (!isHosting) hosting->LastInputActiveTime = Gameplay::Hosting::Clock::now();
}

void UIGameplayScoresView::HideHosting() {
    if (hosting) hosting->HideAutoInput = true;
    HideHostingParts();
}

void UIGameplayScoresView::HideHostingParts() {
    hostingOff->Object().SetActive(false);
    hostingOn->Object().SetActive(false);
    hostingPanel->SetActive(false);
}
