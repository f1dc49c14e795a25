/*
 * Checks from which places a player can strike an incoming ball, and how these places are scored
 * and ranked. A test passes a flight to Solve, which fills the start state from the player and
 * hands it to PickScoreData together with the walk area. The results stay inside the fixture's
 * candidates object, where GetScoreData and PickBestScoreData read them. So a test has to call
 * Solve first, and PickBestScoreData then refers to the latest call.
 */
#include "gameplay/simulation/receive/ReceiveCandidates.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <map>

#include "gameplay/simulation/receive/IMaxReachWrapper.h"
#include "gameplay/simulation/score/BallScoreCalculatorUtil.h"
#include "tests/gameplay/simulation/FlightFixture.h"
#include "tests/gameplay/simulation/PlayerFixture.h"

using namespace Gameplay;
using Platform::Rect;
using testing::SizeIs;

namespace {

constexpr Rect OwnHalf{-7, -16, 14, 15.5f};

class ReceiveCandidatesTest : public testing::Test, protected PlayerFixture {
protected:
    // Returns the positions from which the player could strike this ball, with a score for each of them.
    const std::vector<ScoreData>& Solve(const ECSFlightStateComponent& flight, const Rect& walkArea = OwnHalf,
                                        float timeUnableToMove = 0.2f) {
        start = {.NominalSpeed = player->eCSSpeed().Value,
                 .TimeUnableToMoveToReceive = timeUnableToMove,
                 .Position = player->eCSPosition().Position,
                 .CharacterAttributes = player->eCSGameplayAttributes().CharacterAttributes,
                 .PlayerCourtSide = HalfCourtSide::Negative};
        candidates.PickScoreData(*player, walkArea, flight, timeUnableToMove, start);
        return candidates.GetScoreData();
    }

    GameEntity* player = AddPlayer(1, Team::A, {0, 0, -12});
    ConstantMaxReachWrapper reach;
    ReceiveCandidates candidates{reach};
    PlayerStartReceiveState start;
};

TEST_F(ReceiveCandidatesTest, ReceivePositionsAreScoredByTheirStroke) {
    player->eCSPlayer().LastInputPosition = {1, 0, -9};
    Solve(Drive({0, 1, 11}, {2, 0, -8}, 1.1f));
    ASSERT_GT(candidates.GetScoreData().size(), 300u);
    for (const ScoreData& candidate : candidates.GetScoreData()) {
        const Vector3 place = candidate.CharacterReceivePosition;
        EXPECT_TRUE(OwnHalf.Contains({place.x, place.z}));
        const float time = candidate.Ball.ParametricTime;
        // The surplus is what remains of the flight time after the delay and the run at speed 5. A
        // place 3 away from the start and a ball at 1.0 s give 1.0 - 0.2 - 0.6 = 0.2 s.
        EXPECT_NEAR(candidate.TimeSurplus, time - 0.2f - Distance(place, {0, 0, -12}) / 5.0f, 1e-5f);
        EXPECT_FLOAT_EQ(candidate.ScoreVariables.HandicapTime, time - 0.4f);
        // Each unit of distance in z from the last input position costs 2 points, so a place at z
        // = -7 gets -4. The x of the input doesn't count.
        EXPECT_FLOAT_EQ(candidate.AdjustedScore.InputPositionAdjustment, -2.0f * std::abs(place.z + 9.0f));
        const float shot =
            BallScoreCalculatorUtil::ShotScore(player->eCSGameplayAttributes().CharacterAttributes->BallScoreCurves(),
                                               candidate.ScoreVariables, player->eCSScoreByBallHeightWeight(),
                                               player->eCSScoreHandicapParameters())
                .Total();
        const AdjustedScoreData& adjusted = candidate.AdjustedScore;
        EXPECT_EQ(candidate.Score, adjusted.BallAngleAdjustment + adjusted.StrokePowerAdjustment +
                                       adjusted.InputPositionAdjustment + shot);
    }

    const ReceiveCandidates::Best best = candidates.PickBestScoreData();
    ASSERT_TRUE(best.HighestReachableScore->IsFullyReachable());
    for (const ScoreData& candidate : candidates.GetScoreData()) {
        EXPECT_TRUE(!candidate.IsFullyReachable() || candidate.Score <= best.HighestReachableScore->Score);
        EXPECT_LE(candidate.TimeSurplus, best.LongCatch->TimeSurplus);
    }
}

TEST_F(ReceiveCandidatesTest, ServeIsNeverReceivedAsAVolley) {
    const auto volleys = [&] {
        return std::ranges::count_if(Solve(Drive({0, 2.5f, 11}, {2, 0, -5}, 0.8f)),
                                     [](const ScoreData& candidate) { return candidate.Ball.IsVolley; });
    };
    EXPECT_GT(volleys(), 0);
    player->setECSServiceReceiver(true);
    EXPECT_EQ(volleys(), 0);
}

TEST_F(ReceiveCandidatesTest, HighBallIsSmashedFromDirectlyBelow) {
    Solve(Drive({0, 1, 11}, {0, 0, -11}, 2.2f));
    std::map<float, int> candidatesAt;
    int smashes = 0;
    // Candidates for the same point of the flight share its exact time, so a float can serve as
    // the key. The counts must be complete before the next loop compares them with 1.
    for (const ScoreData& candidate : candidates.GetScoreData()) ++candidatesAt[candidate.Ball.ParametricTime];
    for (const ScoreData& candidate : candidates.GetScoreData()) {
        const Vector3 ball = candidate.Ball.BallPosition;
        EXPECT_LE(ball.y, 1.5f * 1.8f) << "the ball is higher than the player reaches";
        if (ball.y <= 0.75f * 1.8f) continue;
        ++smashes;
        EXPECT_EQ(candidate.CharacterReceivePosition, Vector3(ball.x, 0, ball.z));
        EXPECT_EQ(candidatesAt[candidate.Ball.ParametricTime], 1);
    }
    EXPECT_GT(smashes, 0);
}

TEST_F(ReceiveCandidatesTest, OneFallbackRemainsIfNoPositionWorks) {
    const ECSFlightStateComponent drive = Drive({0, 1, 11}, {2, 0, -8}, 1.1f);
    // The list holds copies, so the first result survives the second Solve. The first walk area
    // lies to the side of the ball's path. In the second case the ball bounces at 1.1 s, long
    // before the player may move at 9 s.
    for (const auto& places : {Solve(drive, {5, -16, 1, 1}), Solve(drive, OwnHalf, 9.0f)}) {
        ASSERT_THAT(places, SizeIs(1));
        EXPECT_LT(places[0].TimeSurplus, 0.0f);
    }
    // This ranks the result of the second Solve. The fallback counts as the highest score although
    // it can't be reached in time, while both kinds of catch stay empty.
    const ReceiveCandidates::Best best = candidates.PickBestScoreData();
    EXPECT_EQ(best.LongCatch, nullptr);
    EXPECT_EQ(best.QuickCatch, nullptr);
    EXPECT_NE(best.HighestReachableScore, nullptr);
}

}  // namespace
