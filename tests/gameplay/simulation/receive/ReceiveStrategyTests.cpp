// Tests where and when a player meets the ball, and whether they get there in time.

#include <gtest/gtest.h>

#include "ecs/generated/components/flight.h"
#include "ecs/generated/components/movement.h"
#include "gameplay/simulation/players/CharacterUtil.h"
#include "tests/gameplay/simulation/FlightFixture.h"
#include "tests/gameplay/simulation/ScriptedMatch.h"

using namespace Gameplay;
using Platform::Vector3;

namespace {

// A player in the middle of the near baseline receives a ball from the far end.
class Receiving : public testing::Test {
protected:
    // Turns the match's server into the receiver of this flight. Replace creates the flight
    // component, and the assignment then fills it. The step at the end lets the match plan the
    // reception or give up, so tests can read the outcome right after this call. Whatever the plan
    // depends on, such as validTrajectory or the racket string, must be set before.
    void Receive(const ECSFlightStateComponent& flight) {
        player = match->server;
        player->RemoveECSServer();
        player->eCSPosition().Position = {0, 0, -12};
        GameEntity& ball = *match->ball;
        ball.ReplaceECSFlightState({}, {}, {}, {}, 0, 0, {}, {}, {}, {});
        ball.eCSFlightState() = flight;
        ball.AddECSOwner(2);
        ball.setECSInGame(true);
        ball.setECSValidTrajectory(validTrajectory);
        ball.setECSLandInbounds(true);
        match->Receive(*player);
        match->Step();
    }
    // Runs steps until the ball arrives. Returns the player's distance from the planned position at that moment.
    float MissesReceptionBy() {
        // Copied before the match runs on, because the component may change or go away by the time
        // of the stroke. The player must have a stroke contact, whose tick ends the loop.
        const Vector3 reception = player->eCSBallReception().Position;
        while (match->Tick() < player->eCSStrokeContact().StrokeTick) match->Step();
        return Distance(player->eCSPosition().Position, reception);
    }
    Metagame::StringSkillsAttributes& String() {
        return match->server->eCSGameplayAttributes().CharacterAttributes->StringSkills();
    }

    std::unique_ptr<ScriptedMatch> match = std::make_unique<ScriptedMatch>();
    GameEntity* player = nullptr;
    bool validTrajectory = true;
};

constexpr Vector3 Launch{0, 1.5f, 9};

TEST_F(Receiving, PlayerArrivesBeforeTheBall) {
    struct Case {
        const char* what;
        Vector3 target;
        float timeToLand;
        StrokeType type;  // flags that the stroke must have
    };
    for (const Case& shot :
         {Case{"to the forehand", {2, 0, -8}, 0.9f, StrokeType::Forehand | StrokeType::Ground},
          Case{"to the backhand", {-4, 0, -8}, 0.7f, StrokeType::Backhand | StrokeType::Ground},
          Case{"short", {4, 0, -4}, 1.3f, StrokeType::Ground},
          Case{"just within reach", {1, 0, -2.5f}, 1.0f, StrokeType::Ground},
          Case{"before it bounces", {1, 0, -17}, 1.0f, StrokeType::Volley},
          Case{"high", {1, 0, -11}, 1.9f, StrokeType::Smash}, Case{"on the run", {4, 0, -11}, 0.7f, StrokeType::Low}}) {
        SCOPED_TRACE(shot.what);
        // A new match keeps the previous case from affecting this one. Receive then replaces the
        // player pointer, which would otherwise point into the destroyed match.
        match = std::make_unique<ScriptedMatch>();
        Receive(Drive(Launch, shot.target, shot.timeToLand));
        ASSERT_TRUE(player->hasECSStrokeContact());
        const ECSStrokeContactComponent contact = player->eCSStrokeContact();
        EXPECT_EQ(contact.StrokeType & shot.type, shot.type);
        // Runs the match up to the stroke, so the reach check below uses the position from which
        // the player really strikes.
        EXPECT_LT(MissesReceptionBy(), 1e-3f);

        const Metagame::GameplayAttributes& body = *player->eCSGameplayAttributes().CharacterAttributes;
        const Vector3 center = CharacterUtil::CharacterReachCenter(body, player->eCSPosition().Position);
        EXPECT_LE(CharacterUtil::GetReachVector(contact.StrokePoint, center).Magnitude(),
                  CharacterUtil::MaxReach(body.Reach()));
        // Ticks are counted from the launch. At 0.05 s per step, 20 of them are 1 s of flight.
        const Vector3 ball = match->ball->eCSFlightState().Trajectory().PositionAtTime(
            static_cast<float>(contact.TicksFromInitialPosition) * FixedStep::Seconds());
        EXPECT_LT(Distance(contact.StrokePoint, ball), 0.75f) << "within a step of the ball";
    }
}

TEST_F(Receiving, PlayerChasesAnUnreachableBall) {
    // The ball lands 5.7 away from the player after 0.5 s, which is too far to run. The player
    // gives up the stroke but still runs to the ball's side instead of standing still.
    Receive(Drive(Launch, {4, 0, -8}, 0.5f));
    EXPECT_FALSE(player->hasECSStrokeContact());
    EXPECT_FALSE(match->ball->hasECSStrokeContact());
    EXPECT_TRUE(player->isECSGiveUp());
    EXPECT_TRUE(player->hasECSReceiver());
    EXPECT_GT(player->eCSBallReception().Position.x, 2.0f);
}

TEST_F(Receiving, EndlessFlightIsNotSimulatedToItsEnd) {
    Receive(StraightUp());
    EXPECT_FALSE(player->hasECSStrokeContact());
}

TEST_F(Receiving, PlayerTakesOneStepForABallInTheNet) {
    // The ball comes down at z = 2, on the side it was launched from, so there is nothing to
    // strike. The player goes forward by at most 1, starting from z = -12.
    Receive(Drive(Launch, {0, 0, 2}, 0.6f));
    EXPECT_FALSE(player->hasECSStrokeContact());
    const Vector3 reception = player->eCSBallReception().Position;
    EXPECT_GT(reception.z, -12.0f);
    EXPECT_LE(reception.z, -11.0f);
}

TEST_F(Receiving, LongCatchReachesDistantBalls) {
    // The same flight is out of reach in PlayerChasesAnUnreachableBall. The string lets the player
    // run faster, by a factor above 1 and up to the 1.5 given here.
    String().LongCatch = Metagame::LongCatchAttributes({1.5f});
    Receive(Drive(Launch, {4, 0, -8}, 0.5f));
    ASSERT_TRUE(player->hasECSStrokeContact());
    EXPECT_TRUE(player->eCSStrokeContact().LongCatch);
    EXPECT_TRUE(player->isECSLongCatchBoost());
    EXPECT_GT(String().LongCatch.CurrentSpeedBoost, 1.0f);
    EXPECT_LE(String().LongCatch.CurrentSpeedBoost, 1.5f);
    EXPECT_LT(MissesReceptionBy(), 0.1f);
}

TEST_F(Receiving, PlayerChangesDirectionAfterALet) {
    const ECSFlightStateComponent let = Drive(Launch, {1, 0, -6}, 0.555f);
    ASSERT_TRUE(let.IsLet());
    Receive(let);
    ASSERT_TRUE(player->hasECSStrokeContact());
    // One step of 0.05 s has already passed since the launch. The tolerance covers it, with a
    // little room for rounding.
    EXPECT_NEAR(player->eCSLetReception().TimeLeft, let.Trajectory().CrossNetTime(), 0.051f);
    EXPECT_LT(MissesReceptionBy(), 1e-3f);
    EXPECT_FALSE(player->hasECSLetReception());
    EXPECT_TRUE(match->ball->eCSFlightState().IsLet()) << "the real flight must still hit the net";
}

TEST_F(Receiving, BallIsNotPlayedAfterTheUmpiresCall) {
    struct Case {
        const char* what;
        bool service, valid;
        ECSFlightStateComponent flight;
        bool inPlay;
    };
    const ECSFlightStateComponent bounces = Drive(Launch, {1, 0, -8}, 1.0f);
    const ECSFlightStateComponent comesAsVolley = Drive(Launch, {1, 0, -17}, 1.0f);
    const ECSFlightStateComponent let = Drive(Launch, {1, 0, -6}, 0.555f);
    // It matters where the ball is struck: a ball that goes out is dead after its bounce but can
    // still be volleyed. A serve has to bounce first, and a let serve is dead in spite of its
    // valid trajectory.
    for (const Case& ball :
         {Case{"a shot", false, true, bounces, true}, Case{"a shot that went out", false, false, bounces, false},
          Case{"a volley of a ball that would go out", false, false, comesAsVolley, true},
          Case{"a serve", true, true, bounces, true}, Case{"a let serve", true, true, let, false},
          Case{"a serve in the air", true, true, comesAsVolley, false}}) {
        SCOPED_TRACE(ball.what);
        match = std::make_unique<ScriptedMatch>();
        GameEntity& entity = *match->ball;
        entity.setECSService(ball.service);
        validTrajectory = ball.valid;
        Receive(ball.flight);
        // Receive sets this flag to true before the match plans the stroke, so false means that
        // the match has taken the ball out of play since.
        EXPECT_EQ(entity.isECSInGame(), ball.inPlay);
        EXPECT_EQ(entity.hasECSStrokeContact(), ball.inPlay);
        EXPECT_EQ(player->hasECSStrokeContact(), ball.inPlay);
    }
}

}  // namespace
