/*
 * Checks that the HUD components pass their calls on to the screen they point to. One recording
 * object plays both the message and the score interface and writes a short word for each call into
 * a shared log. The test attaches it to an entity as two components, calls their methods and
 * compares the log, which covers arguments and order at once.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "ecs/contexts/Contexts.h"
#include "ecs/generated/components/hud.h"
#include "gameplay/hud/IUIGameplayViewController.h"
#include "gameplay/hud/messages/IGameplayShortLivedMessageViewController.h"
#include "gameplay/hud/messages/IUIOfficialReviewCameraView.h"
#include "gameplay/hud/messages/IUIRefereeMessageView.h"
#include "gameplay/hud/messages/IUIStrokeIndicatorViews.h"
#include "gameplay/hud/scores/IUIGameplayScoreChangeView.h"
#include "gameplay/hud/scores/IUIGameplayScoresView.h"

using testing::ElementsAre;

namespace {

// Implements both interfaces in one object, so calls made through different components end up in a
// single sequence.
struct RecordedScores final : Platform::Tracked, IUIGameplayMessageInterface, IUIGameplayScoresInterface {
    std::vector<std::string> log;
    // The flag is turned into words, so a component that dropped or inverted it would change the
    // log.
    void Show2ndServeMessage(bool fromPlayer) override { log.push_back(fromPlayer ? "my 2nd" : "his 2nd"); }
    void ShowMatchPointMessage(bool fromPlayer) override { log.push_back(fromPlayer ? "mine" : "his"); }
    void ShowDeuceMessage() override { log.push_back("deuce"); }
    void HideHuds() override { log.push_back("hide huds"); }
    void ShowScores() override { log.push_back("show"); }
    void HideScores() override { log.push_back("hide"); }
    void HideHosting() override { log.push_back("no hosting"); }
    void SetService(bool isHome) override { log.push_back(isHome ? "I serve" : "he serves"); }
    void SetupScore(const std::string& a, const std::string& b) override { log.push_back(a + ":" + b); }
    // The prefix tells this call apart from SetupScore and SetupOpponentScore, which take the same
    // arguments.
    void SetupHomeScore(const std::string& a, const std::string& b) override {
        log.push_back("I " + a + ":" + b);
    }
    void SetupOpponentScore(const std::string& a, const std::string& b) override {
        log.push_back("he " + a + ":" + b);
    }
    void HideChangeScoreView() override { log.push_back("no change"); }
};

TEST(HudComponentTest, ForwardsToTheScreen) {
    Contexts contexts;
    RecordedScores screen;
    GameEntity* entity = contexts.game().CreateEntity();
    // Both components refer to the same screen.
    entity->AddECSGameplayMessageVisual(&screen);
    entity->AddECSGameplayScoresVisual(&screen);
    const auto& messages = entity->eCSGameplayMessageVisual();
    const auto& scores = entity->eCSGameplayScoresVisual();
    // The names don't match one to one: ServingMessage reaches the screen as HideHuds, and
    // HideScoreChangeView below as HideChangeScoreView.
    messages.ServingMessage();
    messages.ShowDeuceMessage();
    messages.ShowMatchPointMessage(false);
    messages.Show2ndServeMessage(true);
    scores.SetService(true);
    scores.SetupScore("0", "1");
    scores.SetupHomeScore("1", "1");
    scores.SetupOpponentScore("1", "2");
    scores.HideScoreChangeView();
    // Nine calls must give exactly these nine entries, so a call that is forwarded twice or brings
    // an extra one along fails the test too.
    EXPECT_THAT(screen.log, ElementsAre("hide huds", "deuce", "his", "my 2nd", "I serve", "0:1", "I 1:1",
                                        "he 1:2", "no change"));
}

}  // namespace
