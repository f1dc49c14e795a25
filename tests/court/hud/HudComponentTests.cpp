#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "ecs/contexts/Contexts.h"
#include "ecs/generated/components/hud.h"
#include "tests/court/hud/RecordedScreen.h"

using testing::ElementsAre;

namespace {

TEST(HudComponentTest, ComponentsForwardCallsToTheScreen) {
    Contexts contexts;
    Gameplay::RecordedScreen screen;
    GameEntity* entity = contexts.game().CreateEntity();
    entity->AddECSGameplayMessageVisual(&screen);
    entity->AddECSGameplayScoresVisual(&screen);
    const auto& messages = entity->eCSGameplayMessageVisual();
    const auto& scores = entity->eCSGameplayScoresVisual();
    messages.ServingMessage();
    messages.ShowDeuceMessage();
    messages.ShowMatchPointMessage(false);
    messages.Show2ndServeMessage(true);
    scores.SetService(true);
    scores.SetupScore("0", "1");
    scores.SetupHomeScore("1", "1");
    scores.SetupOpponentScore("1", "2");
    scores.HideScoreChangeView();
    EXPECT_THAT(screen.log, ElementsAre("hide huds", "deuce", "theirs", "my 2nd", "I serve", "0:1", "I 1:1", "they 1:2",
                                        "no change"));
}

}  // namespace
