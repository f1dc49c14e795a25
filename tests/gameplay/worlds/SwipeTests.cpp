// Tests how swipes and taps on the screen affect a client's match world.

#include <gtest/gtest.h>

#include <cstdio>

#include "gameplay/simulation/ball/FlightConstants.h"
#include "gameplay/simulation/gestures/GestureRecognizerController.h"
#include "gameplay/simulation/inputs/ECSPlayerInputSystems.h"
#include "gameplay/simulation/inputs/Hosting.h"
#include "gameplay/simulation/receive/NullReceivePositionWaitTimerUtil.h"
#include "gameplay/worlds/ClientRoots.h"
#include "gameplay/worlds/scripted/BaselineCamera.h"
#include "gameplay/worlds/scripted/ScriptedFinger.h"
#include "tests/gameplay/FakeClient.h"
#include "tests/gameplay/worlds/MatchWorld.h"

using namespace Gameplay;
using Platform::Vector2;
using Platform::Vector3;

namespace {

// Pixel positions in the tests, such as {375, 200}, are meant for this screen. A test with another
// size has to scale them too.
constexpr Vector2 Screen = ScriptedFinger::CommonPhone;

// A client whose player is about to return a ball. The ball arrives in half a second, one metre to the player's right.
class Phone {
public:
    Phone() : me(*world.players[0]) {
        me.setECSLocal(true);
        me.setECSLocalPlayer(true);
        me.setECSSwipeTime(true);
        me.eCSPosition().Position = {-1, 0, -11};
        world.players[1]->setECSRemote(true);
        world.players[1]->eCSPosition().Position = {0, 0, 11};
        world.contexts.gameState().CreateEntity()->setECSLocalGameState(true);
        for (const GameStateEntity* area : world.contexts.gameState().GetEntitiesWithECSWalkArea(1)) {
            area->eCSRect().Value = world.rules->GetRallyWalkableArea(Team::A);
        }
        // The client's row for player input stays empty unless a system for it is handed in.
        // Without this one, no gesture would reach the world.
        RowSystems handedIn;
        handedIn.Add<ECSPlayerInputSystems>(PlayerControls{gestures, camera, hosting}, world.assets->Config,
                                            world.contexts);
        steps = std::make_unique<ECSClientFixedUpdateSystems>(
            ClientWorld{client, world.assets->Config, world.contexts, world.lookAhead, waitTimer}, handedIn);
    }

    // Makes the opponent strike the ball. Then runs steps until the client has planned where the player will meet it.
    void ComeBall() {
        GameEntity& ball = *world.ball;
        ball.AddECSOwner(2);
        ball.setECSInGame(true);
        ball.setECSLandInbounds(true);
        ball.setECSValidTrajectory(true);
        world.players[1]->setECSStroker(true);
        const auto air = FlightConstants(1.0f);
        const Vector3 from{0, 1, 11};
        // The ball is aimed from z 11 at z -7, in front of the player at z -11. It stays at x 0,
        // one metre to the right of the player's x of -1.
        ball.AddECSFlightState(from, TrajectoryMath::GetWorldSpaceInitialVelocity(air, from, {0, 0, -7}, 1.5f),
                               {0.7f, 0.7f, 0.7f}, air, 0.033f, 0.9f, world.rules->GetVisibleNetBounds(),
                               StrokeType::None, {0.033f}, {0.2f, 0.5f});
        ball.eCSFlightState().GenerateTrajectory();
        // Stops at the step that plans the contact, which leaves the tests the most time before
        // the ball arrives.
        for (int i = 0; i < 20 && !me.hasECSStrokeContact(); ++i) Step();
    }

    // A step covers three frames of 1/60 s, so 0.05 s in all, and a swipe of 0.1 s takes two
    // steps. Time and finger have to advance before the gestures look at them, and the gestures
    // before the systems run.
    void Step() {
        for (int frame = 0; frame < 3; ++frame) {
            time.time += 1.0 / 60.0;
            finger.Advance(1.0f / 60.0f);
            gestures.OnFrame();
        }
        steps->Execute();
        world.contexts.RecycleDestroyed();
    }
    // Runs steps until the player has struck the ball. Returns false if that takes too many steps.
    bool PlayOn(int most = 40) {
        while (world.ball->eCSOwner().Id != 1 && most-- > 0) Step();
        return world.ball->eCSOwner().Id == 1;
    }
    // Reads the ball's current flight, so it tells of the player's own stroke only after `PlayOn`
    // has returned true.
    Vector3 Landing() const { return world.ball->eCSFlightState().Trajectory().BouncePosition(1); }

    // Keep the order of these members, because later ones are built from earlier ones: `me` refers
    // into `world`, and `gestures` uses `finger` and `time`.
    MatchWorld world{7};
    GameEntity& me;
    ScriptedFinger finger;
    Platform::Time time;
    GestureRecognizerController gestures{finger, time};
    BaselineCamera camera{HalfCourtSide::Negative, Screen};
    // This clock follows the simulated time, so activity is measured in frames played and not in
    // real time. It captures `this`, so a `Phone` must stay where it was made.
    Hosting hosting{[this] {
        const std::chrono::duration<double> now(time.time);
        return Hosting::Clock::time_point(std::chrono::duration_cast<Hosting::Clock::duration>(now));
    }};

private:
    FakeClient client;
    Utils::NullReceivePositionWaitTimerUtil waitTimer;
    std::unique_ptr<ECSClientFixedUpdateSystems> steps;
};

// A swipe that starts below the player. `way` is its direction and length in pixels.
struct Swipe {
    Vector2 way;
    float seconds = 0.2f;
};

TEST(Swipes, BallLandsAtAimPlusRandomError) {
    std::puts("    swipe      aim            landing        off   error");
    // Lies left of any expected aim, so that the first comparison below has something to pass
    // against.
    Vector3 last{-10, 0, 0};
    for (const float side : {-120.0f, -60.0f, 0.0f, 60.0f, 120.0f}) {
        for (const float length : {380.0f, 480.0f, 560.0f}) {
            Phone phone;
            phone.ComeBall();
            phone.finger.Swipe({375, 200}, {375 + side, 200 + length}, 0.2f);
            ASSERT_TRUE(phone.PlayOn());
            const Vector3 aim = phone.me.eCSStroking().TargetPosition;
            const Vector3 landing = phone.Landing();
            const ECSRandomPolarInputTypeComponent& error = phone.me.eCSRandomPolarInputType();
            std::printf("%5.0f %4.0f  (%5.2f, %5.2f)  (%5.2f, %5.2f)  %.2f  %.2f of %.2f\n", side, length, aim.x, aim.z,
                        landing.x, landing.z, Distance(aim, landing), error.RadialError, 2 * error.C);
            EXPECT_NEAR(Distance(aim, landing), error.RadialError, 0.01f);
            EXPECT_LE(error.RadialError, 2 * error.C);
            // The shortest swipe of each side is compared with the last swipe of the side before,
            // and must aim further right. The longer ones keep the side, and must each aim over a
            // metre deeper than the one before.
            EXPECT_TRUE(length == 380 ? aim.x > last.x : aim.z > last.z + 1);
            last = aim;
        }
    }
}

TEST(Swipes, SwipeAimsAtSamePointAfterResizingTheWindow) {
    // Scales the screen, its dots per inch and the swipe together. At scale 2 the swipe runs from
    // {750, 400} to {1000, 1500}, which is the same gesture on a window twice as large. The check
    // inside is an EXPECT because an ASSERT can't be used in a function that returns a value.
    const auto aim = [](float scale) {
        Phone phone;
        phone.finger.ChangeScreen(Screen * scale, ScriptedFinger::CommonDpi * scale);
        phone.camera = BaselineCamera(HalfCourtSide::Negative, Screen * scale);
        phone.ComeBall();
        phone.finger.Swipe(Vector2{375, 200} * scale, Vector2{500, 750} * scale, 0.2f);
        EXPECT_TRUE(phone.PlayOn());
        return phone.me.eCSStroking().TargetPosition;
    };
    EXPECT_LT(Distance(aim(1.0f), aim(2.0f)), 1e-3f);
}

TEST(Swipes, BadSwipesSendTheBallOutOrIntoTheNet) {
    struct Case {
        const char* name;
        Swipe swipe;
        bool crossesNet;
    };
    for (const auto& [name, swipe, crossesNet] : {
             Case{"far too long", {{0, 1000}}, true},
             Case{"far too short", {{0, 70}}, false},
             Case{"to the side", {{300, 500}}, true},
             Case{"along the net", {{300, 0}}, false},
             Case{"backwards", {{0, -180}}, false},
         }) {
        SCOPED_TRACE(name);
        Phone phone;
        phone.ComeBall();
        phone.finger.Swipe({375, 200}, Vector2{375, 200} + swipe.way, swipe.seconds);
        ASSERT_TRUE(phone.PlayOn());
        EXPECT_TRUE(phone.me.eCSStroking().InitialVelocity.IsFinite());
        EXPECT_TRUE(phone.Landing().IsFinite());
        // `ComeBall` set this flag to true, so the stroke must have cleared it.
        EXPECT_FALSE(phone.world.ball->isECSValidTrajectory());
        EXPECT_EQ(phone.world.ball->eCSFlightState().Trajectory().CrossNet(), crossesNet);
    }
}

TEST(Swipes, SwipeStrikesWhenBallArrivesUnlessTooLate) {
    struct Case {
        const char* name;
        int first;  // tick of the first touch, relative to the earliest possible stroke
        float seconds;
        std::optional<int> stroke;  // tick of the stroke, also relative to the earliest possible stroke
    };
    // A touch at 0 that lasts 0.1 s fills two steps, so the stroke comes at 2. The early swipe is
    // complete at about -10 and waits for 0. The swipe of 2 s would last 40 steps, but the stroke
    // comes at 6 with the finger still down. A first touch at 8 is too late for any stroke.
    for (const auto& [name, first, seconds, stroke] : {
             Case{"early", -12, 0.1f, 0},
             Case{"in time", 0, 0.1f, 2},
             Case{"with the finger still down", -10, 2.0f, 6},
             Case{"late", 8, 0.1f, std::nullopt},
         }) {
        SCOPED_TRACE(name);
        Phone phone;
        phone.ComeBall();
        const int32_t contact = phone.me.eCSStrokeContact().StrokeTick;
        // The earliest case has to stop the loop below at `contact - 13`. If the clock were
        // already past that, the swipe would start later than the case says.
        ASSERT_LT(phone.me.eCSClock().Tick, contact - 13);
        while (phone.me.eCSClock().Tick < contact + first - 1) phone.Step();
        phone.finger.Swipe({375, 200}, {375, 700}, seconds);
        ASSERT_EQ(phone.PlayOn(), stroke.has_value());
        if (!stroke) continue;
        EXPECT_EQ(phone.me.eCSStroking().StartTick, contact + *stroke);
    }
}

TEST(Swipes, SecondSwipeReplacesTheFirst) {
    Phone phone;
    phone.ComeBall();
    phone.finger.Swipe({375, 200}, {275, 700}, 0.1f);
    // Five steps are 0.25 s, enough to finish the first swipe before the ball arrives. It went
    // left and the second goes right, so a target with a positive x shows which one counted.
    for (int i = 0; i < 5; ++i) phone.Step();
    phone.finger.Swipe({375, 200}, {475, 700}, 0.1f);
    ASSERT_TRUE(phone.PlayOn());
    EXPECT_GT(phone.me.eCSStroking().TargetPosition.x, 1);
}

TEST(Taps, TapMovesPlayerAsSoonAsTheyCanMove) {
    const Vector3 place{-3, 0, -9};
    Phone phone;
    const Vector2 point = phone.camera.WorldToScreenPoint(place);
    phone.finger.Tap(point);
    for (int i = 0; i < 4; ++i) phone.Step();
    EXPECT_NEAR(Distance(phone.me.eCSMovement().TargetPosition, place), 0, 0.01f);

    phone.ComeBall();
    phone.finger.Swipe({375, 200}, {375, 700}, 0.1f);
    while (!phone.me.hasECSStroking()) phone.Step();
    // Both taps come during the stroke, when the player can't move yet. The first points
    // elsewhere, so the test passes only if the later tap wins and is kept until the stroke is
    // over.
    phone.finger.Tap({375, 300});
    for (int i = 0; i < 3; ++i) phone.Step();
    phone.finger.Tap(point);
    while (phone.me.hasECSStroking()) phone.Step();
    for (int i = 0; i < 3; ++i) phone.Step();
    EXPECT_NEAR(Distance(phone.me.eCSMovement().TargetPosition, place), 0, 0.01f);
}

TEST(Taps, TapOutsideWalkAreaIsClamped) {
    Phone phone;
    // The tapped point is in the opponent's half, where z is positive.
    phone.finger.Tap(phone.camera.WorldToScreenPoint({0, 0, 5}));
    for (int i = 0; i < 4; ++i) phone.Step();
    EXPECT_LT(phone.me.eCSMovement().TargetPosition.z, 0);
}

TEST(Hosting, TapCountsAsActivity) {
    Phone phone;
    const auto before = phone.hosting.LastInputActiveTime;
    phone.finger.Tap(phone.camera.WorldToScreenPoint({0, 0, -10}));
    for (int i = 0; i < 4; ++i) phone.Step();
    EXPECT_GT(phone.hosting.LastInputActiveTime, before);
}

TEST(Hosting, AutoPlayReturnsTheBall) {
    Phone phone;
    phone.hosting.AutoInputEnabled = true;
    // Seeded before `ComeBall`, because that already runs steps. No finger touches the screen in
    // this test, so the stroke has to come from the automatic input.
    phone.hosting.Random.seed(1);
    phone.ComeBall();
    ASSERT_TRUE(phone.PlayOn());
    EXPECT_TRUE(phone.world.ball->eCSFlightState().Trajectory().CrossNet());
}

}  // namespace
