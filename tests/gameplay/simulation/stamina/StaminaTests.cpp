// Tests how players lose stamina by running, and how they recover it.

#include <gtest/gtest.h>

#include "ecs/generated/components/core.h"
#include "ecs/generated/components/flight.h"
#include "ecs/generated/components/input.h"
#include "ecs/generated/components/movement.h"
#include "ecs/generated/components/rules.h"
#include "gameplay/simulation/stamina/ECSStaminaRecoverSystem.h"
#include "gameplay/simulation/stamina/ECSStaminaSystems.h"
#include "gameplay/simulation/tuning/GameConfig.h"
#include "tests/gameplay/Tune.h"
#include "tests/gameplay/simulation/PlayerFixture.h"
#include "tests/gameplay/simulation/ScriptedMatch.h"

using namespace Gameplay;

namespace {

class Stamina : public testing::Test, protected PlayerFixture {
protected:
    Stamina() {
        Tune(config.StaminaParameters, R"({
            "speedHandicapCurve": [[0, 0.4], [0.5, 0], [1, 0]],
            "staminaRallyRecoverRatio": 0.5, "staminaConsumptionK": 0.5,
            "staminaSpeedRelaxedK": 0.5, "staminaSpeedReceiveK": 1})");
        player->eCSStaminaSpeed().Value = 2.0f;
        ball->AddECSBall({.Id = 1});
        ball->setECSInGame(true);
    }
    float& Left() { return player->eCSStamina().CurrentValue; }

    GameEntity* player = AddPlayer(1, Team::A, {0, 0, -10});
    GameEntity* ball = world.game().CreateEntity();
    GameConfig config;
    ECSStaminaSystems stamina{config, world};
};

TEST_F(Stamina, RunningCostsStaminaWhileBallIsInPlay) {
    stamina.Execute();
    EXPECT_EQ(Left(), 100.0f) << "standing costs no stamina";
    player->AddECSMovement({.Speed = 5});
    stamina.Execute();
    EXPECT_NEAR(Left(), 99.9f, 1e-4f);
    // Less than the 0.1 that a step costs, so the value must stop at 0 instead of going to -0.05.
    Left() = 0.05f;
    stamina.Execute();
    EXPECT_EQ(Left(), 0.0f);

    Left() = 100.0f;
    // The player still has the movement from above. Each exception is tried alone: the ball is in
    // play during the first step, and the response time is gone before the second.
    player->AddECSResponseTime({.InitialDuration = 0.2f, .TimeLeft = 0.2f});
    stamina.Execute();
    player->RemoveECSResponseTime();
    ball->setECSInGame(false);
    stamina.Execute();
    EXPECT_EQ(Left(), 100.0f) << "running costs nothing before the reaction or without a ball in play";
}

TEST_F(Stamina, TiredPlayersAreSlower) {
    stamina.Execute();
    EXPECT_FALSE(player->hasECSMovementHandicap());
    // 25 of 100 lies halfway between the curve's points at 0 and 0.5, which gives a handicap of
    // 0.2. At 50 the curve reaches 0, and the component is removed instead of being set to 0.
    Left() = 25.0f;
    stamina.Execute();
    EXPECT_NEAR(player->eCSMovementHandicap().Value, 0.2f, 1e-6f);
    Left() = 50.0f;
    stamina.Execute();
    EXPECT_FALSE(player->hasECSMovementHandicap());
}

TEST_F(Stamina, TimeToOpponentsStrokeCountsDown) {
    world.input().CreateEntity()->AddECSTimeToOpponentStrikeInput({.SimulationTick = 99, .OwnerId = 1, .Value = 5.0f});
    stamina.Execute();
    EXPECT_FALSE(player->hasECSTimeToOpponentStrike()) << "the report is for another tick";

    world.input().Reset();
    world.input().CreateEntity()->AddECSTimeToOpponentStrikeInput(
        {.SimulationTick = 100, .OwnerId = 1, .Value = 0.12f});
    stamina.Execute();
    // A step takes off 0.05 s, even in the tick of the report: 0.12 becomes 0.07 and then 0.02.
    // The next step would go below 0, so it removes the component.
    EXPECT_NEAR(player->eCSTimeToOpponentStrike().Value, 0.07f, 1e-6f);
    world.input().Reset();
    stamina.Execute();
    EXPECT_NEAR(player->eCSTimeToOpponentStrike().Value, 0.02f, 1e-6f);
    stamina.Execute();
    EXPECT_FALSE(player->hasECSTimeToOpponentStrike());

    player->AddECSTimeToOpponentStrike(5.0f);
    player->setECSLockedMovement(true);
    stamina.Execute();
    EXPECT_FALSE(player->hasECSTimeToOpponentStrike()) << "the player is about to strike";
}

TEST_F(Stamina, MovingCostsLessUntilTheOpponentStrikes) {
    ScriptedMatch match;
    // While this component is present, running counts at the fraction RelaxedK of its speed. The
    // fixture's tuning plays no part here, because the match has its own config.
    match.server->AddECSTimeToOpponentStrike(1.0f);
    match.Move(*match.server, {0, 0, -10});
    match.Step();
    EXPECT_FLOAT_EQ(match.server->eCSStaminaSpeed().Value,
                    match.server->eCSMovement().Speed * match.config.StaminaParameters.RelaxedK());
}

TEST_F(Stamina, StaminaRecoversBeforeEveryServe) {
    ECSStaminaRecoverSystem recover(config, world.game(), world.gameState());
    player->ReplaceECSStaminaBuff(1.2f);
    struct Case {
        const char* what;
        float rallyValue, left, recovered;
    };
    // The string raises the maximum from 100 to 120, which also helps recovery: the ratio of 0.5
    // alone would return 20 of the 40 spent in the second case, not 30. Recovery doesn't lift the
    // value above RallyValue, the stamina at the start of the rally.
    for (const Case& rally : {Case{"spent what the string added", 100, 90, 100}, Case{"spent more", 100, 60, 90},
                              Case{"spent nothing", 120, 120, 120}}) {
        SCOPED_TRACE(rally.what);
        // Removes the StartRally of the previous case, which would trigger the recovery too early.
        world.gameState().Reset();
        player->ReplaceECSStamina({.MaxValue = 120, .RallyValue = rally.rallyValue, .CurrentValue = rally.left});
        recover.Execute();
        EXPECT_EQ(Left(), rally.left) << "no recovery during the rally";
        world.gameState().CreateEntity()->AddECSStartRally(1);
        recover.Execute();
        EXPECT_NEAR(Left(), rally.recovered, 1e-4f);
        // The recovered value becomes the limit for the next recovery, so the 10 still missing in
        // the second case don't come back later.
        EXPECT_EQ(player->eCSStamina().RallyValue, Left());
    }
}

}  // namespace
