#include "court/presentation/ball/BallVisualController.h"
#include "court/presentation/characters/animation/CelebrationSystems.h"
#include "ecs/generated/components/core.h"
#include "ecs/generated/components/flight.h"
#include "ecs/generated/components/rules.h"
#include "gameplay/simulation/court/GameplayAssetsManager.h"
#include "tests/court/presentation/characters/CharacterFixture.h"
#include "tests/gameplay/Rules.h"
#include "tests/gameplay/simulation/FlightFixture.h"

using namespace Gameplay;
namespace Parameter = AnimatorHash::Player;

namespace {

// A match in which player 1 has struck the ball, and player 2 is about to receive it.
class CelebrationTest : public CharacterFixture {
protected:
    CelebrationTest() {
        match.setECSGameState(true);
        match.AddECSRules(&rules);
        const ECSFlightStateComponent flight = Drive({0, 1, -10}, {0, 0, 8}, 1.0f);
        ball.AddECSBall({.RadiusInFlight = flight.RadiusInFlight});
        ball.AddECSOwner(1);
        ball.AddECSWarpedParametricTime({});
        ball.AddECSBallVisual(&Create<BallVisualController>("Ball"), {});
        ball.AddECSFlightState(flight.InitialPosition, flight.InitialVelocity, flight.Restitution, flight.Constants,
                               flight.RadiusInFlight, flight.NetHeight, flight.NetMeshBounds, flight.StrokeType,
                               flight.BallParameters, flight.CollisionParameters);
        ball.eCSFlightState().GenerateTrajectory();
        receiver.AddECSReceiver(0);
    }
    float Bounce(int n) const { return ball.eCSFlightState().Trajectory().TimeTillNthBounce(n); }
    void ShowAt(float time) {
        ball.eCSWarpedParametricTime().ParametricTime = time;
        systems.Execute();
    }

    const TennisCourtPropertiesAsset court = GameplayAssetsManager().CreateSinglesCourtProperties();
    ECSRules rules = OneServes(court);
    GameStateEntity& match = *gameState.CreateEntity();
    GameEntity &striker = AddPlayer(1, {0, 0, -10}), &receiver = AddPlayer(2, {0, 0, 10});
    GameEntity& ball = *game.CreateEntity();
    ECSCelebrationSystems systems{players.world};
};

TEST_F(CelebrationTest, StrikerCelebratesAnUnreturnedBall) {
    ball.setECSValidTrajectory(true);
    ball.AddECSStrokeContact({.TicksFromInitialPosition = 20, .StrokeTick = 120, .StrokeType = StrokeType::Forehand});
    ShowAt(Bounce(1) + 0.1f);
    EXPECT_FALSE(striker.hasECSCelebration()) << "the ball can still be returned";
    ShowAt(Bounce(2) + 0.01f);
    EXPECT_TRUE(Is(striker, Parameter::PointCelebration));
    EXPECT_FALSE(receiver.hasECSCelebration());

    striker.eCSClock().Tick += 18;
    systems.Execute();
    EXPECT_TRUE(Is(striker, Parameter::PointCelebration));
    ++striker.eCSClock().Tick;
    systems.Execute();
    EXPECT_FALSE(Is(striker, Parameter::PointCelebration));
    match.AddECSStartRally(1);
    systems.Execute();
    EXPECT_FALSE(striker.hasECSCelebration());
}

TEST_F(CelebrationTest, NobodyCelebratesWhileTheReceiverCanReachTheBall) {
    ball.setECSValidTrajectory(true);
    receiver.AddECSStrokeContact(
        {.TicksFromInitialPosition = 20, .StrokeTick = 120, .StrokeType = StrokeType::Forehand});
    ShowAt(Bounce(1) + 0.1f);
    EXPECT_FALSE(striker.hasECSCelebration());
    receiver.RemoveECSStrokeContact();
    ShowAt(Bounce(1) + 0.15f);
    EXPECT_TRUE(striker.hasECSCelebration());
}

TEST_F(CelebrationTest, LastPointIsCelebratedAsAVictory) {
    match.AddECSScore(2, 2);
    const auto celebrate = [this](int32_t points) {
        match.eCSScore().ScoreTeamA = points;
        ShowAt(Bounce(2) + 0.01f);
        const bool isFinal = Is(striker, Parameter::CelebrationFinal);
        striker.eCSClock().Tick += 19;
        systems.Execute();
        match.AddECSStartRally(1);
        ShowAt(0.0f);
        match.RemoveECSStartRally();
        EXPECT_FALSE(Is(striker, Parameter::CelebrationFinal));
        return isFinal;
    };
    ball.setECSValidTrajectory(true);
    EXPECT_FALSE(celebrate(2));
    EXPECT_TRUE(celebrate(3)) << "the fourth point wins the match";
}

TEST_F(CelebrationTest, WinnerJumpsEvenIfTheLastPointWasNotCelebrated) {
    match.AddECSEndGame({.Winner = striker.eCSTeam().Team});
    ShowAt(0.0f);
    EXPECT_TRUE(Is(striker, Parameter::CelebrationFinal));
    EXPECT_FALSE(Is(receiver, Parameter::CelebrationFinal));
    match.eCSEndGame().Forfeiters = {1};
    ShowAt(0.0f);
    EXPECT_FALSE(Is(striker, Parameter::CelebrationFinal)) << "the striker was ahead, but has given up";
    EXPECT_TRUE(Is(receiver, Parameter::CelebrationFinal));
}

TEST_F(CelebrationTest, NobodyCelebratesATossedBall) {
    ball.AddECSServing(0);
    ShowAt(Bounce(2) + 0.1f);
    EXPECT_FALSE(striker.hasECSCelebration() || receiver.hasECSCelebration());
}

TEST_F(CelebrationTest, ReceiverCelebratesADoubleFault) {
    striker.AddECSServer(0);
    ShowAt(Bounce(1) + 0.01f);
    EXPECT_FALSE(receiver.hasECSCelebration()) << "no celebration after the first fault";
    striker.eCSServer().TimesTried = 1;
    ShowAt(Bounce(1) - 0.1f);
    EXPECT_FALSE(receiver.hasECSCelebration()) << "the ball is still in the air";
    ShowAt(Bounce(1) + 0.01f);
    EXPECT_TRUE(receiver.hasECSCelebration());
    EXPECT_FALSE(striker.hasECSCelebration());
}

}  // namespace
