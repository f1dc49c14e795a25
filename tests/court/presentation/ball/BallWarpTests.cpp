#include "BallFixture.h"
#include "court/presentation/ball/warp/ECSBallEstimateStrokeContactSystem.h"
#include "court/presentation/ball/warp/ECSBallWarpParametricTimeSystem.h"
#include "court/presentation/ball/warp/ECSBallWarpResetSystem.h"
#include "ecs/generated/components/flight.h"
#include "gameplay/simulation/receive/ReceiveStrategyWrapper.h"

using namespace Gameplay;

namespace {

class BallWarpTest : public BallFixture {
protected:
    // Sets how long the simulated ball has been in flight, and returns how long the displayed ball has been. Both times
    // are in seconds.
    float DrawnAt(float time) {
        ball.eCSBall().ParametricTime = time;
        warp.Execute();
        return Drawn().ParametricTime;
    }
    void PlanContact(GameEntity& player, int ticks) {
        player.ReplaceECSStrokeContact(
            {.TicksFromInitialPosition = ticks, .StrokeTick = ticks, .StrokeType = StrokeType::Forehand});
    }

    ECSBallWarpParametricTimeSystem warp{game, config};
};

TEST_F(BallWarpTest, BallWaitsWhileTheOpponentsContactIsUnknown) {
    Fly({0, 1, -10}, {0, 0, 8}, 0.7f);
    const float atReceiver = warp.GetFreezeReceiverParametricTime(ball, receiver);
    EXPECT_NEAR(Flight().PositionAtTime(atReceiver).z, 10.0f, 0.3f);
    EXPECT_NEAR(DrawnAt(0.5f), 0.45f, 1e-4f) << "the ball is drawn a bit late all the way, so that it needn't stop";
    EXPECT_NEAR(DrawnAt(atReceiver + 0.4f), atReceiver, 1e-4f);

    ball.setECSValidTrajectory(false);
    EXPECT_FLOAT_EQ(DrawnAt(2.0f), 0.9f * Flight().TimeTillNthBounce(1)) << "a bad ball is shown until it lands";
    ball.setECSInGame(false);
    EXPECT_FLOAT_EQ(DrawnAt(2.0f), 2.0f) << "a ball out of play doesn't wait";
}

TEST_F(BallWarpTest, BallWaitsAtTheEstimatedContact) {
    ball.AddECSEstimatedStrokeContact({.TicksFromInitialPosition = 16, .StrokeTick = 16});
    EXPECT_FLOAT_EQ(warp.GetFreezeReceiverParametricTime(ball, receiver), 0.8f);
    EXPECT_FLOAT_EQ(DrawnAt(1.1f), 0.8f);
}

TEST_F(BallWarpTest, BallWaitsAtTheRacketUntilItIsMissed) {
    DrawnAt(0.3f);
    receiver.AddECSReceiver(0);
    PlanContact(receiver, 20);
    float last = 0.3f;
    for (float time = 0.3f; time < 3.0f; time += 0.05f) {
        const float drawn = DrawnAt(time);
        EXPECT_GE(drawn, last - 1e-5f) << "at " << time;
        EXPECT_LE(drawn, 1.0f);
        last = drawn;
    }
    EXPECT_FLOAT_EQ(last, 1.0f);

    // The displayed ball waits for the receiver's stroke. If the receiver misses, the ball must continue its flight.
    const float missedAt = ball.eCSBall().ParametricTime + 0.05f;
    receiver.setECSMissedStroke(true);
    EXPECT_NEAR(DrawnAt(missedAt), 1.0f, 1e-3f);
    EXPECT_NEAR(DrawnAt(missedAt + 0.2f), 1.2f, 1e-3f);
}

TEST_F(BallWarpTest, BallWaitsAtTheContactPointEvenIfTickDiffers) {
    receiver.AddECSReceiver(0);
    constexpr float step = 0.05f;
    receiver.ReplaceECSStrokeContact({.TicksFromInitialPosition = 20,
                                      .StrokeTick = 20,
                                      .StrokePoint = Flight().PositionAtTime(20 * step - step),
                                      .StrokeType = StrokeType::Forehand});
    EXPECT_NEAR(DrawnAt(3.0f), 19 * step, 1e-3f);
}

TEST_F(BallWarpTest, OpponentsBallStartsAtTheirRacketAndCatchesUp) {
    std::vector<float> ways;
    for (int step = 1; step <= 4; ++step) {
        const float expected = Drawn().NextFrameParametricTime;
        EXPECT_FLOAT_EQ(DrawnAt(static_cast<float>(step) * 0.05f), expected)
            << "the ball continues from where it was drawn";
        ways.push_back(Drawn().NextFrameParametricTime - Drawn().ParametricTime);
    }
    EXPECT_NEAR(ways[0], 1.5f * ways[3], 1e-4f);
    EXPECT_NEAR(ways[1], 1.5f * ways[3], 1e-4f);
    EXPECT_NEAR(ways[2], ways[3], 1e-4f) << "the ball has its normal speed again";
}

TEST_F(BallWarpTest, BallKeepsMovingIfThePlannedContactArrivesLate) {
    ball.setECSLocal(true);
    DrawnAt(0.3f);
    receiver.AddECSReceiver(0);
    float expected = Drawn().NextFrameParametricTime;
    EXPECT_NEAR(DrawnAt(0.35f), expected, 1e-4f) << "the contact isn't planned yet";
    PlanContact(receiver, 20);
    expected = Drawn().NextFrameParametricTime;
    const float way = expected - Drawn().ParametricTime;
    EXPECT_NEAR(DrawnAt(0.4f), expected, 1e-4f);
    EXPECT_GT(Drawn().NextFrameParametricTime - expected, 0.6f * way);
}

TEST_F(BallWarpTest, StrokeResetsTheDrawnFlightTime) {
    DrawnAt(0.7f);
    GameEntity& stroke = *game.CreateEntity();
    stroke.AddECSStrokeCollision({.PlayerId = 1, .SwipeNormalizedSpeed = 0.5f});
    ECSBallWarpResetSystem(game).Execute();
    EXPECT_EQ(Drawn().ParametricTime, 0.0f);
    EXPECT_EQ(Drawn().ParametricTimeOffset, 0.0f);
}

TEST_F(BallWarpTest, NoContactIsEstimatedForAnUnreachableBall) {
    ReceiveStrategyWrapper nobodyLooksAhead;
    ECSBallEstimateStrokeContactSystem estimate(game, gameState, nobodyLooksAhead);
    gameState.CreateEntity()->AddECSWalkArea(2);
    Fly({0, 1, -10}, {0, 0, -15}, 1.0f);
    ball.setECSLocal(true);
    estimate.Execute();
    EXPECT_TRUE(ball.isECSEstimatedStroke());
    EXPECT_FALSE(ball.hasECSEstimatedStrokeContact());
    EXPECT_EQ(game.GetEntitiesWithECSTeam(Team::B).Size(), 1u) << "the estimate leaves no copy of the player behind";

    ball.setECSLocal(false);
    ECSBallEstimateStrokeContactResetSystem(game).Execute();
    EXPECT_FALSE(ball.isECSEstimatedStroke());
}

}  // namespace
