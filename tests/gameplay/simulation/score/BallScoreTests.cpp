// Tests how the accuracy score of a planned stroke is calculated, and how the player's racket string changes it.

#include <gtest/gtest.h>

#include "ecs/generated/components/core.h"
#include "ecs/generated/components/flight.h"
#include "ecs/generated/components/input.h"
#include "ecs/generated/components/movement.h"
#include "gameplay/simulation/score/BallScoreCalculatorUtil.h"
#include "gameplay/simulation/score/ECSBallScoreOverrideSystem.h"
#include "gameplay/simulation/score/ECSBallScoreStringBufferSystem.h"
#include "gameplay/simulation/score/ECSBallScoreSystem.h"
#include "gameplay/simulation/score/ECSStringBuffSystems.h"
#include "gameplay/simulation/tuning/GameConfig.h"
#include "tests/gameplay/Tune.h"
#include "tests/gameplay/simulation/PlayerFixture.h"

using namespace Gameplay;
using BallScoreCalculatorUtil::ScoreVariables;

namespace {

// The accuracy score of this contact is 60: 30 points for the ball's speed, 10 for its height and 20 for its distance.
constexpr ScoreVariables GoodContact{.StrokeDistance = 0.5f,
                                     .BallSpeedAtStrokePosition = 10.0f,
                                     .BallHeight = 0.9f,
                                     .BallRelativeHeight = 0.5f,
                                     .HandicapTime = 0.0f,
                                     .Accuracy = 1.0f};

// The server's ball is on its way to the receiver at tick 100, and the receiver's stroke is
// planned for tick 120. Tests add inputs and then run Score or GiveBuffs by hand; nothing else
// advances the world.
class BallScore : public testing::Test, protected PlayerFixture {
protected:
    BallScore() {
        ball->AddECSBall({.Id = 1, .RadiusInFlight = 0.033f});
        ball->AddECSOwner(2);
        ball->AddECSBallScore({});
        ball->ReplaceECSFlightState({}, {}, {}, {}, 0.0f, 0.0f, {}, StrokeType::Forehand | StrokeType::Volley, {}, {});
        Plan(GoodContact);
        // The error falls in a straight line from 10 m at score 0 to 0 m at score 100, so a score
        // of 60 means 4 m. The inverse curve leads from an error back to a score and must match
        // the first one. The override curves pass on values from 0 to 1 unchanged.
        Tune(config.Parameters, R"({
            "radialErrorByScoreCurves": [{"name": "", "curve": [[0, 10], [100, 0]],
                                          "inverse": [[0, 100], [10, 0]]}],
            "quickCatchScoreOverride": [[0, 0], [1, 1]],
            "longCatchScoreOverride": [[0, 0], [1, 1]]})");
    }
    void Plan(const ScoreVariables& variables, bool longCatch = false) {
        for (GameEntity* entity : {ball, receiver}) {
            entity->ReplaceECSStrokeContact({.TicksFromInitialPosition = 20,
                                             .StrokeTick = 120,
                                             .StrokeType = StrokeType::Forehand,
                                             .ScoreVariables = variables,
                                             .LongCatch = longCatch});
        }
    }
    // The order matters: the first system calculates the score and its parts, and the others
    // change the score on top of that. ScoreOriginal keeps the calculated value.
    void Score() {
        ECSBallScoreSystem(world.game(), world.input()).Execute();
        ECSBallScoreOverrideSystem(world.game(), world.input()).Execute();
        ECSBallScoreStringBufferSystem(world.game(), config).Execute();
    }
    // The reset comes first so that buffs from an earlier call don't survive. Tests rely on this
    // when they call the method twice and expect a buff to be gone.
    void GiveBuffs() {
        ECSStringBuffResetSystems(world).Execute();
        ECSStringBuffSystems(world, config).Execute();
    }
    Metagame::StringSkillsAttributes& String() {
        return receiver->eCSGameplayAttributes().CharacterAttributes->StringSkills();
    }

    GameEntity* receiver = AddPlayer(1, Team::A, {0, 0, -10});
    GameEntity* server = AddPlayer(2, Team::B, {0, 0, 10});
    GameEntity* ball = world.game().CreateEntity();
    GameConfig config;
};

TEST_F(BallScore, ReceiversContactIsScored) {
    struct Case {
        const char* what;
        ScoreVariables contact;
        int speed, height, distance, handicap, total;
    };
    ScoreVariables late = GoodContact;
    late.HandicapTime = -0.25f;
    ScoreVariables inaccurate = GoodContact;
    inaccurate.Accuracy = 0.5f;
    // The total is the sum of the parts: 30 + 10 + 20 - 10 = 50 for the late contact. Half the
    // accuracy takes 10 points off the speed part and leaves the others alone.
    for (const Case& expected :
         {Case{"good", GoodContact, 30, 10, 20, 0, 60}, Case{"before the player can swing", late, 30, 10, 20, -10, 50},
          Case{"with an inaccurate stroke", inaccurate, 20, 10, 20, 0, 50}}) {
        SCOPED_TRACE(expected.what);
        Plan(expected.contact);
        world.input().Reset();
        // The server's throw falls in the same tick, but the receiver's contact must decide. The
        // throw alone would give 80, as ServeScoreIsTheServingPlayersAccuracy shows.
        world.input().CreateEntity()->AddECSThrowInput({.SimulationTick = 100, .OwnerId = 2});
        world.input().CreateEntity()->AddECSReceiveBallInput({.SimulationTick = 100, .OwnerId = 1, .BallId = 1});
        Score();
        const ECSBallScoreComponent& score = ball->eCSBallScore();
        EXPECT_EQ(score.Score, expected.total);
        EXPECT_EQ(score.ScoreOriginal, expected.total);
        EXPECT_EQ(score.ScoreSpeed, expected.speed);
        EXPECT_EQ(score.ScoreHeight, expected.height);
        EXPECT_EQ(score.ScoreDistance, expected.distance);
        EXPECT_EQ(score.ScoreHandicapTime, expected.handicap);
    }
}

TEST_F(BallScore, ServeScoreIsTheServingPlayersAccuracy) {
    // Without a receive input, the contact that the fixture planned has no influence, and the
    // speed part stays 0.
    world.input().CreateEntity()->AddECSThrowInput({.SimulationTick = 100, .OwnerId = 2});
    Score();
    EXPECT_EQ(ball->eCSBallScore().Score, 80);
    EXPECT_EQ(ball->eCSBallScore().ScoreSpeed, 0);
}

TEST_F(BallScore, OverrideKeepsTheOriginalScore) {
    server->AddECSBallScoreOverride({.Id = 2, .Value = 10});
    receiver->AddECSBallScoreOverride({.Id = 1, .Value = 85});
    world.input().CreateEntity()->AddECSThrowInput({.SimulationTick = 100, .OwnerId = 2});
    world.input().CreateEntity()->AddECSReceiveBallInput({.SimulationTick = 100, .OwnerId = 1, .BallId = 1});
    Score();
    EXPECT_EQ(ball->eCSBallScore().Score, 85) << "the receiver's override counts, not the server's";
    EXPECT_EQ(ball->eCSBallScore().ScoreHeight, 21);
    EXPECT_EQ(ball->eCSBallScore().ScoreOriginal, 60);
}

TEST_F(BallScore, CounterStringReducesErrorUntilTheStroke) {
    // A counter applies if the incoming ball has all flags of its mask. The ball is a forehand
    // volley, so the first counter doesn't match. If it did, the error would be 0.4 m and the
    // score 96.
    String().Counters = {{.Mask = int(StrokeType::Forehand | StrokeType::Smash), .ErrorRadiusMultiplier = 0.1f},
                         {.Mask = int(StrokeType::Forehand | StrokeType::Volley), .ErrorRadiusMultiplier = 0.5f}};
    world.input().CreateEntity()->AddECSReceiveBallInput({.SimulationTick = 100, .OwnerId = 1, .BallId = 1});
    GiveBuffs();
    ASSERT_TRUE(receiver->hasECSScoreBuff());
    receiver->AddECSReceiver(1);
    Score();
    EXPECT_EQ(ball->eCSBallScore().ScoreOriginal, 60);
    EXPECT_EQ(ball->eCSBallScore().Score, 80) << "an error of 2 m instead of 4 m";

    // The ball now belongs to the receiver, so the stroke has happened. The buff is still there
    // but must not be applied again: it would halve the error of 9.3 m that belongs to score 7 and
    // lift the score to about 53.
    ball->ReplaceECSOwner(1);
    ball->eCSBallScore().Score = 7;
    world.input().Reset();
    Score();
    EXPECT_EQ(ball->eCSBallScore().Score, 7);
}

TEST_F(BallScore, QuickAndLongCatchesRaiseScoreWithoutCounters) {
    String().Counters = {{.Mask = int(StrokeType::Forehand), .ErrorRadiusMultiplier = 0.5f}};
    String().QuickCatch = Metagame::QuickCatchAttributes({0.5f, 0.9f});
    ScoreVariables late = GoodContact;
    late.HandicapTime = -0.1f;  // the racket string can make up for twice this delay
    Plan(late);
    world.input().CreateEntity()->AddECSReceiveBallInput({.SimulationTick = 100, .OwnerId = 1, .BallId = 1});
    GiveBuffs();
    // The help is the share of the possible delay that this catch needs: 0.1 s of 0.2 s.
    EXPECT_NEAR(receiver->eCSQuickCatch().HelpNormalized, 0.5f, 1e-5f);
    EXPECT_EQ(receiver->eCSBallScoreOverride().Value, 72) << "72.5 is rounded to the even number";
    // The counter matches this ball, but the quick catch rules out its buff.
    EXPECT_FALSE(receiver->hasECSScoreBuff());
    // The list holds one factor per catch: this catch used 0.5, so the next one gets 0.9.
    EXPECT_EQ(String().QuickCatch.GetUnableToSwingMultiplier(), 0.9f) << "the string helps less with each catch";

    // The player reaches the next ball in time and without stretching. So they don't need the racket string's help with
    // late or distant balls, and it reduces the error of the stroke instead.
    Plan(GoodContact);
    GiveBuffs();
    EXPECT_FALSE(receiver->hasECSQuickCatch());
    EXPECT_FALSE(receiver->hasECSBallScoreOverride());
    EXPECT_TRUE(receiver->hasECSScoreBuff());

    String().LongCatch = Metagame::LongCatchAttributes({1.4f});
    // Set by hand because this test plans no reception, which is where a match determines the
    // boost.
    String().LongCatch.CurrentSpeedBoost = 1.1f;
    Plan(GoodContact, true);
    GiveBuffs();
    EXPECT_TRUE(receiver->isECSLongCatchBoost());
    EXPECT_EQ(receiver->eCSBallScoreOverride().Value, 55);
    EXPECT_FALSE(receiver->hasECSScoreBuff());
}

TEST_F(BallScore, CriticalPowerNeedsAHighScore) {
    receiver->ReplaceECSConsumableCriticalLowStamina(
        {.PowerMultiplier = 1.5f, .CriticalChance = 2.0f, .Seed = 7});  // a chance above 1 always succeeds
    world.input().CreateEntity()->AddECSReceiveBallInput({.SimulationTick = 100, .OwnerId = 1, .BallId = 1});
    // Score isn't run in this test, so the override supplies the score. A value of 60 is just high
    // enough, and 59 isn't.
    receiver->AddECSBallScoreOverride({.Id = 1, .Value = 60});
    GiveBuffs();
    EXPECT_EQ(receiver->eCSPowerBuff().Value, 1.5f);
    receiver->ReplaceECSBallScoreOverride({.Id = 1, .Value = 59});
    GiveBuffs();
    EXPECT_FALSE(receiver->hasECSPowerBuff());
    // The count goes up for 59 as well, so the random numbers that follow don't depend on whether
    // the score was high enough.
    EXPECT_EQ(receiver->eCSRandomCount().CriticalCount, 2) << "a random number is drawn for every receive";
}

}  // namespace
