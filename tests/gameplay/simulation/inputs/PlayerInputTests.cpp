// Tests the inputs that neither move a player nor strike the ball: emojis and forfeits.

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "ecs/generated/components/core.h"
#include "ecs/generated/components/hud.h"
#include "ecs/generated/components/input.h"
#include "ecs/generated/components/rules.h"
#include "gameplay/simulation/inputs/ECSEmojiSystem.h"
#include "gameplay/simulation/inputs/ECSForfeitSystem.h"

using namespace Gameplay;
using testing::ElementsAre;

namespace {

class PlayerInputs : public testing::Test {
protected:
    PlayerInputs() {
        for (int id : {1, 2}) {
            GameEntity* player = world.game().CreateEntity();
            player->AddECSPlayer({.Id = id});
            player->AddECSClock(100);
        }
    }
    GameEntity* Player(int id) { return world.game().GetEntitiesWithECSPlayer(id).SingleEntity(); }
    GameStateEntity* StartGame(int scoreA, int scoreB) {
        GameStateEntity* game = world.gameState().CreateEntity();
        game->setECSGameState(true);
        game->AddECSScore(scoreA, scoreB);
        return game;
    }

    Contexts world;
};

TEST_F(PlayerInputs, EmojiIsShownForOneStepWhateverItsTick) {
    ECSEmojiSystem emojis(world.game(), world.input());
    world.input().CreateEntity()->AddECSEmojiInput({.SimulationTick = 3, .OwnerId = 1, .EmojiId = "smile"});
    world.input().CreateEntity()->AddECSEmojiInput({.SimulationTick = 3, .OwnerId = 7, .EmojiId = "nobody"});
    emojis.Execute();
    EXPECT_EQ(Player(1)->eCSEmoji().EmojiId, "smile");
    EXPECT_TRUE(Player(1)->eCSEmoji().ShowEmoji);
    EXPECT_FALSE(Player(2)->hasECSEmoji());

    world.input().Reset();
    emojis.Execute();
    EXPECT_FALSE(Player(1)->hasECSEmoji());
}

TEST_F(PlayerInputs, LeadingTeamWinsAfterAForfeit) {
    struct Case {
        int scoreA, scoreB;
        Team winner;
    };
    for (const Case& game : {Case{3, 5, Team::B}, Case{5, 3, Team::A}, Case{4, 4, Team::B}}) {
        world.gameState().Reset();
        world.input().Reset();
        GameStateEntity* state = StartGame(game.scoreA, game.scoreB);
        ECSForfeitSystem forfeits(world.game(), world.gameState(), world.input());

        world.input().CreateEntity()->AddECSForfeitInput({.SimulationTick = 99, .OwnerId = 1});
        forfeits.Execute();
        EXPECT_FALSE(state->hasECSEndGame()) << "the forfeit's tick hasn't come yet";

        world.input().CreateEntity()->AddECSForfeitInput({.SimulationTick = 100, .OwnerId = 2});
        forfeits.Execute();
        ASSERT_TRUE(state->hasECSEndGame());
        EXPECT_EQ(state->eCSEndGame().Winner, game.winner);
        EXPECT_THAT(state->eCSEndGame().Forfeiters, ElementsAre(2));

        world.input().CreateEntity()->AddECSForfeitInput({.SimulationTick = 100, .OwnerId = 1});
        forfeits.Execute();
        EXPECT_THAT(state->eCSEndGame().Forfeiters, ElementsAre(2)) << "a forfeit after the end of the game is ignored";
    }
}

}  // namespace
