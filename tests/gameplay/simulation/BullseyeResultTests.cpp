/*
 * Checks which target a practice ball hits, what it scores, and at which tick the result is due.
 * The fixture's Strike sets up the targets, gives the ball a flight to the landing point and
 * executes the hit result system once, which leaves one result entity. A test may strike
 * repeatedly in the same world: Strike removes the earlier result, but the number of balls left
 * keeps falling.
 */
#include <gtest/gtest.h>

#include "ecs/generated/components/bullseye.h"
#include "ecs/generated/components/core.h"
#include "ecs/generated/components/flight.h"
#include "ecs/generated/components/rules.h"
#include "gameplay/simulation/ball/ECSBallParametricMovementSystem.h"
#include "gameplay/simulation/bullseye/BullseyeMatchSetupController.h"
#include "gameplay/simulation/bullseye/BullseyeResultSystems.h"
#include "gameplay/simulation/bullseye/BullseyeRound.h"
#include "gameplay/simulation/court/GameplayAssetsManager.h"
#include "tests/gameplay/Rules.h"
#include "tests/gameplay/simulation/FlightFixture.h"

using namespace Gameplay;
using Platform::Vector2;

namespace {

using Key = BullseyeSetupTargetKeyController;

// Target practice in which the player has just struck a ball towards some targets.
class BullseyeResultTest : public testing::Test {
protected:
    BullseyeResultTest() {
        match->AddECSRules(&rules);
        match->AddECSClock(100);
        match->AddECSBullseyeBallsLeft(10);
        match->AddECSBullseyeMatchSetup(&setup);
        for (GameEntity*& target : targets) {
            target = contexts.game().CreateEntity();
            // The radius of 9 around (1, 5) covers the landing points used below, so the expected
            // misses depend on TargetSetup replacing these values.
            target->AddECSBullseyeTarget({.RadiusA = 9.0f, .RadiusB = 9.0f, .RadiusC = 9.0f});
            target->AddECSBullseyeTargetPosition({1.0f, 5.0f});
            target->AddECSBullseyeTargetAnim({});
            target->setECSInGame(true);
        }
        ball->AddECSBall({.RadiusInFlight = 0.033f});
        ball->AddECSClock(0);
        ball->setECSClockable(true);
        ball->setECSInGame(true);
        ball->AddECSStrokeCollision({.PlayerId = 1, .SwipeNormalizedSpeed = 0.5f});
    }

    // The returned reference points into the result entity, which the next call destroys. Read it
    // before striking again.
    const ECSBullseyeHitResultComponent& Strike(Vector2 landing, const std::vector<Key>& keys, float power = 1.0f) {
        // There are three targets but the tests pass only one or two keys, so TargetSetup is also
        // called with an index that has no key.
        for (size_t i = 0; i < targets.size(); ++i) TargetSetup({5, keys}, i, *targets[i]);
        // The y of a landing point is the z coordinate in the world.
        ECSFlightStateComponent flight = Drive({0.0f, 1.0f, -12.0f}, {landing.x, 0.0f, landing.y}, 1.1f);
        flight.Constants.Power = power;
        ball->ReplaceECSFlightState(flight.InitialPosition, flight.InitialVelocity, flight.Restitution,
                                    flight.Constants, flight.RadiusInFlight, flight.NetHeight, flight.NetMeshBounds,
                                    flight.StrokeType, flight.BallParameters, flight.CollisionParameters);
        // The trajectory has to be generated after the replacement, so that it uses the changed
        // power.
        ball->eCSFlightState().GenerateTrajectory();
        // SingleEntity below needs a group that holds only the new result.
        for (GameEntity* old : results) old->Destroy();
        ECSBullseyeBallHitResultSystem(contexts.game(), contexts.gameState()).Execute();
        return results.SingleEntity()->eCSBullseyeHitResult();
    }

    // Members are initialised in the order of declaration: contexts must precede the entities and
    // the group taken from it, and court must precede rules.
    ECSTennisContexts contexts{1.0f};
    const TennisCourtPropertiesAsset court = GameplayAssetsManager().CreateSinglesCourtProperties();
    ECSRules rules = OneServes(court, -1);
    BullseyeMatchSetupController setup;
    GameStateEntity* match = contexts.gameState().CreateEntity();
    GameEntity* ball = contexts.game().CreateEntity();
    std::array<GameEntity*, 3> targets{};
    const Ecs::Group<GameEntity>& results = contexts.game().GetGroup(GameMatcher::ECSBullseyeHitResult);
};

TEST_F(BullseyeResultTest, FirstTargetThatIsHitCounts) {
    // Each letter in rings switches on one ring, so "AC" gives a target with rings A and C but
    // without B.
    const auto key = [](float x, float z, float radius, std::string_view rings) {
        const auto has = [&](char ring) { return rings.find(ring) != rings.npos; };
        return Key{{x, z}, radius, has('A'), has('B'), has('C')};
    };
    const float sideline = court.SinglesCourtRect().XMax();
    struct Case {
        const char* what;
        Vector2 landing;
        std::vector<Key> keys;
        HitTargetType ring;
        int32_t score;
        float missDistance;
    };
    using enum HitTargetType;
    // The miss distance runs to the edge of the nearest target: landing at (3.3, 8) is 1.3 from
    // the centre of a target with radius 1, which leaves 0.3. Near the centre, a ball scores as
    // ring A even if only C is switched on. With two targets in reach, the first in the list wins,
    // even if the second would score more. Outside the sideline nothing counts, although the ball
    // is only 0.05 from a target's centre.
    const Case cases[] = {
        {"a ring", {2.5f, 8}, {key(2, 8, 1, "C")}, TargetC, 10, 0},
        {"the very middle", {2.05f, 8}, {key(2, 8, 1, "C")}, TargetA, 30, 0},
        {"overlapping the ring's edge", {3.08f, 8}, {key(2, 8, 1, "B")}, TargetB, 20, 0},
        {"next to the ring", {3.3f, 8}, {key(2, 8, 1, "B")}, NoHit, 0, 0.3f},
        {"the better of two rings", {2.5f, 8}, {key(2, 8, 1, "AC")}, TargetA, 30, 0},
        {"two targets", {2, 8}, {key(2, 8.5f, 1, "C"), key(2, 8, 1, "A")}, TargetC, 10, 0},
        {"the second target", {-2, 8}, {key(2, 8, 1, "C"), key(-2, 8, 1, "A")}, TargetA, 30, 0},
        {"next to the court", {sideline + 0.05f, 8}, {key(sideline, 8, 1, "A")}, NoHit, 0, 0},
        {"far from the nearest target", {0, 3}, {key(0, 8, 1, "A"), key(0, 5, 0.5f, "A")}, NoHit, 0, 1.5f},
        {"on the player's own half", {0, -0.05f}, {key(0, 8, 1, "A")}, NoHit, 0, 7.05f},
    };
    for (const Case& one : cases) {
        SCOPED_TRACE(one.what);
        const ECSBullseyeHitResultComponent& result = Strike(one.landing, one.keys);
        EXPECT_EQ(result.ResType, one.score > 0 ? HitResulType::Hit : HitResulType::Miss);
        EXPECT_EQ(result.TargetType, one.ring);
        EXPECT_EQ(result.Score, one.score);
        EXPECT_NEAR(result.MissDistance, one.missDistance, 0.01f);
        EXPECT_NEAR(Distance(result.Pos, one.landing), 0.0f, 0.01f);
    }
    // Each of the ten cases uses up one of the ten balls from the constructor. A new case needs a
    // higher starting number there.
    EXPECT_EQ(match->eCSBullseyeBallsLeft().BallsLeft, 0);
}

// The result must appear at the moment when the ball lands, no matter how fast the ball is.
TEST_F(BullseyeResultTest, ResultAppearsWhenTheBallLands) {
    for (const float power : {0.7f, 1.0f, 1.6f}) {
        // The previous round has moved the ball along its flight, so the time must start again
        // from zero.
        ball->eCSBall().ParametricTime = 0.0f;
        const int32_t due = Strike({2, 8}, {Key{{2, 8}, 1, true}}, power).Tick;
        ECSBallParametricMovementSystem movement(contexts.game());
        // The match clock stands at 100 when the ball is struck. If the result is due at tick 120,
        // this loop makes 19 movements with the ball still in the air, and the twentieth below
        // must bring it down.
        for (int32_t tick = 100; tick < due - 1; ++tick) movement.Execute();
        const float bounce = ball->eCSFlightState().Trajectory().TimeTillNthBounce(1);
        EXPECT_LT(ball->eCSBall().ParametricTime, bounce);
        movement.Execute();
        // The small tolerance absorbs rounding errors from adding up the time step by step.
        EXPECT_GE(ball->eCSBall().ParametricTime, bounce - 1e-5f);
    }
}

}  // namespace
