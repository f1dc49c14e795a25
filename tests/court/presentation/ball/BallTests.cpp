#include "BallFixture.h"
#include "court/presentation/ball/ECSBallMovementVisualSystem.h"
#include "court/presentation/ball/effects/StrokeEffectSystems.h"
#include "court/presentation/ball/marks/BallShadeController.h"
#include "court/presentation/ball/marks/DrawnMark.h"
#include "court/presentation/ball/marks/ECSBallShadeSystem.h"
#include "court/presentation/ball/physics/ECSBallPhysicsVisualSystems.h"
#include "court/presentation/characters/animation/ServeTossSystems.h"
#include "court/presentation/net/ECSNetClothEnableSystem.h"
#include "ecs/generated/components/court_view.h"
#include "ecs/generated/components/flight.h"
#include "gameplay/simulation/geometry/CubicPolynomialInterpolationUtil.h"

using namespace Gameplay;
using Platform::Vector3;

namespace {

class BallTest : public BallFixture {
protected:
    Vector3 Place() { return ball.eCSBallVisual().Position(); }

    ECSBallMovementVisualSystem movement{engine.time, game, config.Parameters};
};

TEST_F(BallTest, BallIsInterpolatedBetweenSteps) {
    Drawn().ParametricTime = 0.3f;
    Drawn().NextFrameParametricTime = 0.4f;
    const float radius = config.Parameters.BallRadius();
    for (const auto& [sinceStep, time] : {std::pair{0.0f, 0.3f}, {0.5f, 0.35f}, {1.7f, 0.4f}}) {
        engine.time.time = engine.time.fixedTime + sinceStep * FixedStep::Seconds();
        movement.Execute();
        EXPECT_NEAR(Distance(Place(), Flight().PositionAtTime(time) + Vector3::Up * radius), 0.0f, 1e-3f) << sinceStep;
    }
    ball.setECSInvisible(true);
    movement.Execute();
    EXPECT_FALSE(visual.Object().IsActive());
}

TEST_F(BallTest, ServingPlayerHoldsTheBallBetweenBounces) {
    ball.RemoveECSFlightState();
    striker.AddECSServer(0);
    movement.Execute();
    const Vector3 hand = VisualOf(striker).GetBallSlotOnHand();
    EXPECT_EQ(Place(), hand);

    // Before the serve, the player bounces the ball. Despite its name, BackToHandTick is the moment when the ball
    // touches the ground. The ball is back in the hand at EndTick.
    striker.AddECSServeBounceAnimation({.LeaveHandTick = 4, .BounceTick = 8, .BackToHandTick = 12, .EndTick = 20});
    striker.eCSClock().Tick = 8;
    movement.Execute();
    EXPECT_NEAR(Place().y, 0.5f * hand.y, 0.01f);
    striker.eCSClock().Tick = 12;
    movement.Execute();
    EXPECT_NEAR(Place().y, 0.0f, 0.01f);
    striker.eCSClock().Tick = 19;
    movement.Execute();
    EXPECT_NEAR(Distance(Place(), hand), 0.0f, 0.01f);
}

TEST_F(BallTest, BallFliesAsSoonAsAServeIsStruck) {
    striker.AddECSServer(0);
    ball.AddECSServing(0);
    Drawn().NextFrameParametricTime = 0.1f;
    engine.time.time = engine.time.fixedTime + FixedStep::Seconds();
    const Vector3 held = Place();
    movement.Execute();
    EXPECT_EQ(Place(), held);
    ball.AddECSStrokeCollision({.PlayerId = 1, .SwipeNormalizedSpeed = 0.5f});
    movement.Execute();
    EXPECT_NEAR(Place().z, Flight().PositionAtTime(0.1f).z, 1e-3f);
}

TEST_F(BallTest, TossedBallNeverStopsInTheAir) {
    // In this serve, the player strikes the ball two ticks later than expected.
    constexpr int32_t Tossed = 10, Expected = 20, Swings = 17, Struck = 22;
    const Vector3 contact{0, 2.5f, -9};
    ball.AddECSServing(0);
    striker.AddECSThrowAnimation(
        Tossed, Expected,
        std::make_shared<CubicPolynomialInterpolationUtil>(0.25f, 0.65f, Vector3{0, 1, -10}, Vector3{0, 2, -9.7f},
                                                           Vector3{0, 3, -9.3f}, contact));
    ECSThrowAnimationCleanupSystem cleanup(game);
    for (int32_t tick = Tossed; tick <= Struck; ++tick) {
        striker.eCSClock().Tick = tick;
        if (tick == Swings) striker.AddECSStroking({.StartTick = Swings, .CollisionTick = Struck});
        const Vector3 before = Place();
        cleanup.Execute();
        movement.Execute();
        EXPECT_GT(Distance(Place(), before), 0.01f) << "after " << tick - Tossed << " steps";
    }
    EXPECT_EQ(Place(), contact);
    ball.RemoveECSServing();
    cleanup.Execute();
    EXPECT_FALSE(striker.hasECSThrowAnimation());
}

// The dark rim makes the ball stand out from the court, but would cover the hand of a player who holds the ball.
TEST_F(BallTest, BallHasARimUnlessAPlayerHoldsIt) {
    const auto hasRim = [this] {
        movement.Execute();
        return visual.Object().GetInChildren<Platform::MeshRenderer>()->values.Get<float>("_Rim") > 0.0f;
    };
    EXPECT_TRUE(hasRim()) << "in flight";
    ball.RemoveECSFlightState();
    striker.AddECSServer(0);
    EXPECT_FALSE(hasRim()) << "before a serve";
    Fly({0, 1, -10}, {0, 0, 8}, 1.0f);
    ball.AddECSServing(0);
    EXPECT_FALSE(hasRim()) << "before the toss";
    striker.AddECSThrowAnimation(
        0, 10,
        std::make_shared<CubicPolynomialInterpolationUtil>(0.25f, 0.65f, Vector3{0, 1, -10}, Vector3{0, 2, -9.7f},
                                                           Vector3{0, 3, -9.3f}, Vector3{0, 2.5f, -9}));
    EXPECT_TRUE(hasRim()) << "tossed";
}

TEST(BallTrailForces, TrailStrengthDependsOnHorizontalSpeed) {
    const auto force = [](float speed) { return BallVisualController::MapTrailForce({0, 30, speed}, 10, 1); };
    EXPECT_EQ(force(6.9f), BallTrailForce::Weak);
    EXPECT_EQ(force(7.1f), BallTrailForce::Medium);
    EXPECT_EQ(force(9.9f), BallTrailForce::Strong);
    EXPECT_EQ(force(12.7f), BallTrailForce::SuperStrong);
    EXPECT_EQ(force(13.8f), BallTrailForce::Special);
}

TEST_F(BallTest, OldTrailFadesInPlace) {
    std::vector<TrailGroupController*> trails;
    visual.Object().CollectInChildren(trails, true);
    ASSERT_GE(trails.size(), 2u);
    const auto& strong = *trails[0]->Object().Find("strongTrail")->Get<Platform::TrailRenderer>();
    const float length = strong.time;
    visual.SetTrailForce(BallTrailForce::Strong);
    EXPECT_TRUE(trails[0]->IsShowing());
    visual.Object().transform.localPosition = {0, 1, 5};
    visual.SetTrailForce(BallTrailForce::Weak);
    EXPECT_TRUE(trails[0]->IsFading());
    EXPECT_TRUE(trails[1]->IsShowing());
    visual.Object().transform.localPosition = {0, 1, -5};
    EXPECT_EQ(trails[0]->Object().transform.Position().z, 5.0f);
    for (int i = 0; i < 40; ++i) Frame();
    EXPECT_FALSE(trails[0]->IsShowing()) << "a faded trail can be reused";
    EXPECT_EQ(trails[0]->Object().Parent(), &visual.Object());
    EXPECT_TRUE(trails[1]->IsShowing());
    EXPECT_NE(strong.time, length);
    visual.SetTrailForce(BallTrailForce::Strong);
    EXPECT_EQ(strong.time, length) << "a reused trail has its original length";

    // After its flight, the ball hardly moves, so it has no trail.
    ball.RemoveECSFlightState();
    ECSBallDisableTrailSystem(game).Execute();
    EXPECT_FALSE(trails[1]->IsShowing());
}

// All balls share one scene object, which may still be at the other end of the court when the ball machine shoots. The
// new ball's trail must start at the machine nevertheless.
TEST_F(BallTest, TrailStartsAtTheBallMachine) {
    TimeoutEntity& shot = *contexts.timeout().CreateEntity();
    shot.AddECSBallMachineRequest(0);
    shot.setECSExpired(true);
    visual.Object().transform.SetPosition({0, 0, -15});
    ECSBallMachineVisualTrailSystem(game, contexts.timeout()).Execute();
    EXPECT_EQ(Place(), Flight().PositionAtTime(0.0f));
}

// Stores the object's position at the moment when the object is enabled.
class FirstPlace final : public Platform::Behaviour {
public:
    void OnEnabled() override { place = Object().transform.Position(); }

    Vector3 place;
};

TEST_F(BallTest, BallLeavesAMarkAtItsFirstBounce) {
    GameEntity& mark = *game.CreateEntity();
    auto& shade = Create<BallShadeController>("BallShade");
    mark.AddECSBallShade(&shade);
    shade.Object().SetActive(false);
    const auto& appearance = shade.Object().Add<FirstPlace>();
    ECSBallShadeSystem marks(game);
    const float bounce = Flight().TimeTillNthBounce(1);
    for (const float time : {bounce - 0.06f, bounce - 0.01f, bounce + 0.04f}) {
        EXPECT_FALSE(mark.isECSVisible());
        Drawn().LastFrameParametricTime = std::exchange(Drawn().ParametricTime, time);
        marks.Execute();
    }
    EXPECT_TRUE(mark.isECSVisible());
    EXPECT_NEAR(Distance(shade.Object().transform.Position(), {0, 0.01f, 8}), 0.0f, 0.01f);
    EXPECT_NEAR(appearance.place.z, 8.0f, 0.01f) << "the mark's sound must start at the right place";
    EXPECT_EQ(mark.eCSFixedTimer().Ticks, 60);

    Drawn().LastFrameParametricTime = Drawn().ParametricTime;
    mark.RemoveECSFixedTimer();
    mark.setECSExpired(true);
    marks.Execute();
    EXPECT_FALSE(mark.isECSVisible());
    EXPECT_FALSE(shade.Object().IsActive());
}

TEST_F(BallTest, MarkOfAFaultDoesNotTouchTheServiceLines) {
    constexpr float HalfLine = 0.03f;
    Fly({0, 1, -10}, {-0.09f, 0, 6.53f}, 1.0f);
    const auto mark = DrawnMark(Flight());
    EXPECT_LT(mark.Position.x + mark.P, -HalfLine);
    EXPECT_GT(mark.Position.y - mark.Q, 6.4f + HalfLine);
}

TEST_F(BallTest, BallRollsOnceItIsOutOfPlay) {
    ECSBallPhysicsVisualSystems physics(players.world);
    Fly({0, 1, -10}, {12, 0, 8}, 1.0f);
    Drawn().ParametricTime = 0.95f;  // by then, the ball is far outside the court
    physics.Execute();
    EXPECT_FALSE(ball.isECSPhysics()) << "a ball without a receiver doesn't leave the game";
    receiver.AddECSReceiver(0);
    Drawn().ParametricTime = 0.5f;
    physics.Execute();
    EXPECT_FALSE(ball.isECSPhysics());
    Drawn().ParametricTime = 0.95f;
    physics.Execute();
    ASSERT_TRUE(ball.isECSPhysics());
    const Vector3 left = Flight().PositionAtTime(0.95f);
    EXPECT_EQ(ball.eCSBallPhysics().Value->RigidBodyPosition(), left);
    Frame(FixedStep::Seconds());
    Frame(FixedStep::Seconds());
    movement.Execute();
    EXPECT_GT(Place().x, left.x) << "the ball keeps its direction";

    striker.AddECSStroking({});
    Drawn().LastFrameParametricTime = 0.9f;
    physics.Execute();
    EXPECT_TRUE(ball.isECSPhysics()) << "the end of a swing isn't a new stroke";
    Drawn() = {};
    physics.Execute();
    EXPECT_FALSE(ball.isECSPhysics()) << "a new stroke brings the ball back into play";
    striker.RemoveECSStroking();
    Drawn().ParametricTime = 0.95f;
    physics.Execute();
    ASSERT_TRUE(ball.isECSPhysics());

    ball.setECSInGame(false);
    match.AddECSStartRally(0);
    physics.Execute();
    EXPECT_FALSE(ball.isECSPhysics());
}

TEST_F(BallTest, NetMovesOnlyIfTheBallHitsIt) {
    ECSNetClothEnableSystem cloth(game);
    const auto moves = [&] {
        cloth.Execute();
        return visual.GetClothTriggerCollider()->IsEnabled();
    };
    EXPECT_FALSE(moves());
    Fly({0, 0.6f, -10}, {0, 0, 8}, 0.5f);
    EXPECT_TRUE(moves());
    Fly({0, 1, -10}, {0, 0, 8}, 1.0f);
    ball.setECSPhysics(true);
    EXPECT_TRUE(moves());
}

}  // namespace
