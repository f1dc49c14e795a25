#include "court/hud/PlayerActions.h"

#include <gtest/gtest.h>

#include "ecs/generated/components/core.h"
#include "ecs/generated/components/input.h"
#include "gameplay/simulation/inputs/ECSButtonInputSystem.h"
#include "gameplay/simulation/inputs/ECSInputCleanupSystem.h"

namespace Gameplay {

namespace {

// When the match server corrects the client, the client resimulates past steps. Each step removes all inputs when it
// ends, but an emoji or a forfeit that the player has just chosen must be kept until the next normal step.
TEST(PlayerActions, ActionsSurviveStepsThatAreSimulatedAgain) {
    Contexts contexts;
    GameEntity* player = contexts.game().CreateEntity();
    player->AddECSPlayer({.Id = 7});
    player->AddECSClock(12);
    player->setECSLocalPlayer(true);
    ECSButtonInputSystem buttons(contexts);
    ECSInputCleanupSystem cleanup(contexts.input());

    ShowEmoji(contexts, "laughing_emoji");
    ForfeitMatch(contexts);
    cleanup.Execute();
    player->ReplaceECSClock(13);
    buttons.Execute();
    const auto& emojis = contexts.input().GetEntitiesWithECSEmojiInput(7);
    const auto& forfeits = contexts.input().GetEntitiesWithECSForfeitInput(7);
    EXPECT_EQ(emojis.SingleEntity()->eCSEmojiInput().EmojiId, "laughing_emoji");
    EXPECT_EQ(emojis.SingleEntity()->eCSEmojiInput().SimulationTick, 13);
    EXPECT_EQ(forfeits.SingleEntity()->eCSForfeitInput().SimulationTick, 13);

    cleanup.Execute();
    buttons.Execute();
    EXPECT_TRUE(emojis.Empty() && forfeits.Empty()) << "once";
}

}  // namespace

}  // namespace Gameplay
