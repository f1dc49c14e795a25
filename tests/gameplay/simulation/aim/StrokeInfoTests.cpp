// Tests how a player's swipe becomes a stroke.

#include <gtest/gtest.h>

#include "ecs/generated/components/flight.h"
#include "ecs/generated/components/input.h"
#include "ecs/generated/components/movement.h"
#include "gameplay/simulation/aim/AimUtil.h"
#include "gameplay/simulation/aim/ECSComputeStrokeSystems.h"
#include "gameplay/simulation/aim/StrokeInfoSystems.h"
#include "gameplay/simulation/aim/SwipeAimSystems.h"
#include "gameplay/simulation/aim/SwipeTarget.h"
#include "tests/gameplay/Tune.h"
#include "tests/gameplay/simulation/ScriptedMatch.h"

using namespace Gameplay;
using Platform::Vector2;
using Platform::Vector3;

namespace {

TEST(SwipeTarget, SwipeLengthSetsDistanceBehindTheNet) {
    const Vector3 from{2, 1, -10};
    const Vector3 target = TargetOfSwipe({{0, 0, 7}, 150}, from, false);
    EXPECT_NEAR(Distance(target, {2, 0, 80.0f / 54.0f}), 0, 1e-5f);
    EXPECT_NEAR(Distance(TargetOfSwipe({{0, 0, 7}, 150}, from, true), {2, 0, -1.0f / 54.0f}), 0, 1e-5f);
    for (const bool serving : {false, true}) {
        const Vector3 place{-3, 0, 9};
        EXPECT_NEAR(Distance(TargetOfSwipe(SwipeTowards(place, from, serving), from, serving), place), 0, 1e-4f);
    }
    // Even a swipe along the net or without a direction must have a valid target.
    EXPECT_TRUE(TargetOfSwipe({{3, 0, 0}, 500}, from, false).IsFinite());
    EXPECT_EQ(TargetOfSwipe({{}, 500}, from, false), Vector3());
}

TEST(CorrectDirection, SwipeIsCutOffAtTheEdgeOfTheScreen) {
    const Vector2 size{700, 1300};
    EXPECT_EQ(CorrectDirection({350, 200}, {400, 900}, size), Vector2(400, 900));
    EXPECT_EQ(CorrectDirection({500, 200}, {900, 600}, size), Vector2(700, 400));
    EXPECT_EQ(CorrectDirection({100, 200}, {-100, 200}, size), Vector2(0, 200));
    EXPECT_EQ(CorrectDirection({100, 900}, {100, 1500}, size), Vector2(100, 1300));
    // The game moves the start of a swipe to the character model, which can be off-screen. If the whole swipe is
    // off-screen, its end must stay unchanged.
    EXPECT_EQ(CorrectDirection({800, 200}, {900, 600}, size), Vector2(900, 600));
}

constexpr const char* Tuning = R"({
    "radialErrorByScoreCurves": [{"name": "", "curve": [[0, 1], [100, 0]], "inverse": [[0, 100], [1, 0]]}],
    "radialErrorMultiplierBySwipeNormalizedSpeedCurves": [{"name": "", "curve": [[0, 1], [1, 2]]}],
    "timeToLandIncreaseByScoreCurves": [{"name": "", "curve": [[0, 0.4], [100, 0.4]]}],
    "relativeNssPenaltyByScoreCurves": [{"name": "", "curve": [[0, 0.5], [100, 0.5]]}]
})";
constexpr const char* Swiping =
    R"({"speedNormalizedWithTimeSwipingCurves": [{"name": "", "curve": [[0, 1], [1, 0]]}], "screenDpi": 326})";

class StrokeInfo : public testing::Test {
protected:
    StrokeInfo() {
        GameConfig& config = match.config;
        config.Remote.MaxTTL = 2.25f;
        Tune(config.Parameters, Tuning);
        Tune(config.SwipeTimeParameters, Swiping);
        player.AddECSStrokeContact({.StrokeTick = 120, .StrokePoint = {0, 1, 11}, .StrokeType = StrokeType::Forehand});
        player.AddECSRandomPolarInputType({.ShowDebug = true});
        player.setECSGaussianDistribution(true);
        match.world.game().CreateEntity()->AddECSSeed(7);
        match.ball->eCSBallScore().Score = 100;  // perfect, so there is no random error
    }

    // Returns the stroke for a swipe that aims at the middle of the opposite half. The swipe takes the given number of
    // seconds.
    const ECSStrokeInfoComponent& Compute(float seconds) {
        const CourtSwipe swipe = SwipeTowards({0, 0, -8}, player.eCSStrokeContact().StrokePoint, false);
        player.ReplaceECSStrokeInfo(
            {.AimDirection = swipe.direction, .SwipeLength = swipe.length, .SwipeSpeed = seconds});
        ECSComputeStrokeSystems(match.config, match.world).Execute();
        return player.eCSStrokeInfo();
    }

    ScriptedMatch match;
    GameEntity& player = *match.receiver;
};

TEST_F(StrokeInfo, FasterSwipeLandsEarlier) {
    const ECSStrokeInfoComponent fast = Compute(0);
    EXPECT_EQ(fast.NormalizedSpeed, 1);
    EXPECT_EQ(fast.TimeToLand, fast.MinTimeToLand);
    EXPECT_GT(fast.MinTimeToLand, 0.4f);
    EXPECT_LE(fast.MinTimeToLand, 1);
    EXPECT_EQ(Compute(1).TimeToLand, 2.25f);
    // A duration of 10,000 s means that the swipe couldn't be measured. It must count as a slow swipe.
    EXPECT_EQ(Compute(10000).TimeToLand, 2.25f);
    EXPECT_FLOAT_EQ(Compute(0.75f).TimeToLand, fast.MinTimeToLand + (2.25f - fast.MinTimeToLand) * 0.75f);
    EXPECT_NEAR(Distance(Compute(0.5f).RandomPosition, {0, 0, -8}), 0, 1e-4f);
    EXPECT_TRUE(player.eCSRandomPolarInputType().ShowDebug);
}

TEST_F(StrokeInfo, BuffChangesFlightTimeOfSwipes) {
    const float min = Compute(0).MinTimeToLand;
    player.AddECSTimeToLandBuff({.MinTimeToLandAbsoluteOffset = 0.3f, .MinNormalizedSwipeSpeedBuffered = 0.5f});
    EXPECT_FLOAT_EQ(Compute(0.75f).TimeToLand, min + 0.3f + 0.75f * (2.25f - min - 0.3f));
    EXPECT_FLOAT_EQ(Compute(0.25f).TimeToLand, min + 0.25f * 0.3f);
    player.ReplaceECSTimeToLandBuff(
        {.MinTimeToLandAbsoluteOffset = 1.2f, .MinNormalizedSwipeSpeedBuffered = 0.5f});  // ignored: offset too large
    EXPECT_FLOAT_EQ(Compute(0.25f).TimeToLand, min + 0.25f * (2.25f - min));
}

TEST_F(StrokeInfo, HardBallReducesPower) {
    const float min = Compute(0).MinTimeToLand;
    const auto plain = [&](float slowness) { return min + slowness * (2.25f - min); };
    struct Case {
        bool whole, cap, relative, linear;
        float slowness, expected;
    };
    for (const Case& dump :
         {Case{true, false, false, false, 0.1f, plain(0.1f) + 0.4f}, Case{true, true, true, true, 0.9f, 2.25f},
          Case{false, true, false, false, 0.1f, min + 0.4f}, Case{false, true, false, false, 0.9f, plain(0.9f)},
          Case{false, false, true, false, 0.1f, plain(0.5f)},
          Case{false, false, false, true, 0.5f, (2.25f + min + 0.4f) / 2},
          Case{false, false, false, false, 0.1f, plain(0.1f)}}) {
        player.ReplaceECSPowerDump(dump.whole, dump.cap, dump.relative, dump.linear);
        EXPECT_NEAR(Compute(dump.slowness).TimeToLand, dump.expected, 1e-5f);
    }
    player.ReplaceECSPowerDump({.AbsoluteWhole = true});
    player.AddECSServer(0);  // a serve doesn't lose power
    EXPECT_FLOAT_EQ(Compute(0.1f).TimeToLand, plain(0.1f));
}

TEST_F(StrokeInfo, VeryEasyBallIncreasesPower) {
    Tune(match.config.Parameters, R"({
        "timeToLandIncreaseByScoreCurves": [{"name": "", "curve": [[0, 0], [50, 0], [100, -0.5]]}]
    })");
    const float min = Compute(0).MinTimeToLand;
    const float plain = min + 0.9f * (2.25f - min);
    player.ReplaceECSPowerDump({.AbsoluteWhole = true});
    ECSBallScoreComponent& score = match.ball->eCSBallScore();
    score.ScoreOriginal = score.Score;
    EXPECT_FLOAT_EQ(Compute(0.9f).TimeToLand, plain - 0.5f);
    EXPECT_FLOAT_EQ(Compute(0.1f).TimeToLand, min) << "the player's maximum power is the limit";
    score.ScoreOriginal = 50;
    EXPECT_FLOAT_EQ(Compute(0.9f).TimeToLand, plain) << "the string's bonus must not count";
}

TEST_F(StrokeInfo, MatchServerRecalculatesTheClientsStroke) {
    const auto simulate = [&] {
        ECSCreateStrokeInfoFromStrokeSystem(match.world.game(), match.world.input(), match.world.gameState()).Execute();
        ECSComputeStrokeSystems(match.config, match.world).Execute();
        ECSStrokeOverrideSystem(match.world.game(), match.world.input()).Execute();
        ECSStrokeInfoCleanUpSystem(match.world.game()).Execute();
    };
    const CourtSwipe swipe = SwipeTowards({2, 0, -9}, {0, 1, 11}, false);
    ECSStrokeInputComponent& stroke = [&]() -> ECSStrokeInputComponent& {
        InputEntity* input = match.world.input().CreateEntity();
        input->AddECSStrokeInput({.SimulationTick = 100,
                                  .OwnerId = 2,
                                  .InitialVelocity = {0, 0, -500},
                                  .TargetPosition = {0, 0, -1},
                                  .SwipeNormalizedSpeed = 0.5f,
                                  .SwipeDirection = swipe.direction,
                                  .SwipeLength = swipe.length,
                                  .SwipeSpeed = 0.5f});
        return input->eCSStrokeInput();
    }();
    player.AddECSBot(2);
    simulate();
    EXPECT_EQ(stroke.InitialVelocity, Vector3(0, 0, -500));  // a bot's own velocity is kept

    player.RemoveECSBot();
    simulate();
    EXPECT_NEAR(Distance(stroke.TargetPosition, {2, 0, -9}), 0, 1e-4f);
    EXPECT_LT(stroke.InitialVelocity.Magnitude(), 40);
    EXPECT_FALSE(player.hasECSStrokeInfo());
}

TEST(AimUtil, CalculatesTheNormalDistribution) {
    EXPECT_NEAR(AimUtil::ERF(0), 0, 2e-7f);
    EXPECT_NEAR(AimUtil::ERF(1), 0.84270f, 1e-5f);
    EXPECT_EQ(AimUtil::ERF(-1), -AimUtil::ERF(1));
    EXPECT_EQ(AimUtil::GetXForCDF(1, 0.84f, 10), 1);
}

}  // namespace
