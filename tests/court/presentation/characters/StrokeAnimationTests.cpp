#include "court/presentation/characters/animation/ECSCharacterAnimationTimeSystem.h"
#include "court/presentation/characters/animation/ECSCharacterIKSystem.h"
#include "court/presentation/characters/animation/ECSCharacterVisualAnimationSystems.h"
#include "court/presentation/characters/animation/LocomotionSystems.h"
#include "ecs/generated/components/court_view.h"
#include "ecs/generated/components/flight.h"
#include "gameplay/simulation/geometry/CubicPolynomialInterpolationUtil.h"
#include "gameplay/simulation/players/CharacterUtil.h"
#include "tests/court/presentation/characters/CharacterFixture.h"

using namespace Gameplay;
using Platform::Vector3;
namespace Parameter = AnimatorHash::Player;

namespace {

constexpr StrokeType Forehand = StrokeType::Forehand | StrokeType::Ground | StrokeType::Optimal | StrokeType::Strong;

class StrokeAnimationTest : public CharacterFixture {
protected:
    StrokeAnimationTest() { gameState.CreateEntity()->setECSLocalGameState(true); }

    void Step() {
        for (GameEntity* player : game.GetGroup(GameMatcher::ECSClock)) ++player->eCSClock().Tick;
        steps.Execute();
    }
    static void StartSwing(GameEntity& player, int32_t tick) {
        player.AddECSStroking({.OwnerId = player.eCSPlayer().Id,
                               .StartTick = tick,
                               .TicksDuration = 5,
                               .CollisionTick = tick + 2,
                               .StrokeType = Forehand,
                               .SwipeNormalizedSpeed = 1.0f,
                               .AnimationSpeedMultiplier = 1.0f});
    }
    // Draws this number of frames between two steps of the match.
    void ShowFrames(int count) {
        for (int i = 0; i < count; ++i) {
            Frame(FixedStep::Seconds() / static_cast<float>(count));
            orientation.Execute();
            movement.Execute();
            times.Execute();
            hands.Execute();
        }
    }

    const Platform::Time& time = engine.time;
    ECSCharacterVisualAnimationSystems steps{players.world, config};
    ECSPlayerOrientationVisualSystem orientation{game, config};
    ECSPlayerMovementVisualSystem movement{time, game};
    ECSCharacterAnimationTimeSystem times{time, game, config};
    ECSCharacterIKSystem hands{game, gameState};
};

TEST_F(StrokeAnimationTest, RacketIsReadyWhenTheBallComes) {
    GameEntity& player = AddPlayer(1, {0, 0, -10});
    player.AddECSReceiver(0);
    player.AddECSStrokeContact(
        {.TicksFromInitialPosition = 20, .StrokeTick = 130, .StrokePoint = {0.8f, 1, -9.6f}, .StrokeType = Forehand});
    // At this running speed, the player starts to get ready ten steps (half a second) before the stroke.
    player.eCSSpeed().Value = CharacterUtil::ReferenceRunningSpeed;
    while (player.eCSClock().Tick < 119) Step();
    EXPECT_FALSE(Is(player, Parameter::Prepare));
    Step();
    EXPECT_TRUE(Is(player, Parameter::Prepare));
    EXPECT_TRUE(Is(player, Parameter::ForehandGroundStroke));
    times.Execute();
    EXPECT_EQ(VisualOf(player).Animator().GetFloat(Parameter::Time), 0.0f);
    while (player.eCSClock().Tick < 130) Step();
    times.Execute();
    EXPECT_EQ(VisualOf(player).Animator().GetFloat(Parameter::Time), 1.0f);
}

// The racket strings must meet the ball anywhere within the player's reach, and at any speed of the animation.
TEST_F(StrokeAnimationTest, RacketMeetsTheBall) {
    struct Case {
        const char* what;
        StrokeType type;
        Vector3 ball;  // relative to the player's feet; the player looks along z
        bool leftHanded = false;
    };
    const Case cases[] = {
        {"an easy ball", Forehand, {0.95f, 1.05f, 0.5f}},
        {"a high one", Forehand, {0.8f, 1.4f, 0.4f}},
        {"on the other side",
         StrokeType::Backhand | StrokeType::Ground | StrokeType::Optimal | StrokeType::Medium,
         {-0.9f, 1.0f, 0.5f}},
        {"a volley",
         StrokeType::Forehand | StrokeType::Volley | StrokeType::Optimal | StrokeType::Medium,
         {0.9f, 1.4f, 0.6f}},
        {"with the left hand", Forehand, {-0.95f, 1.05f, 0.5f}, true},
    };
    const Vector3 feet{0, 0, -10};
    int id = 0;
    for (const Case& told : cases) {
        GameEntity& player = AddPlayer(++id, feet, told.leftHanded);
        const Vector3 ball = feet + told.ball;
        player.AddECSStrokeContact(
            {.TicksFromInitialPosition = 20, .StrokeTick = 100, .StrokePoint = ball, .StrokeType = told.type});
        ShowFrames(12);
        const int32_t now = player.eCSClock().Tick + 1;
        constexpr int32_t UntilContact = 3;
        player.AddECSStroking({.OwnerId = id,
                               .StartTick = now,
                               .TicksDuration = 16,
                               .CollisionTick = now + UntilContact,
                               .StrokeType = told.type,
                               .StrokePoint = ball,
                               .SwipeNormalizedSpeed = 1.0f,
                               .AnimationSpeedMultiplier = 0.7f});
        for (int i = 0; i < UntilContact; ++i) {
            Step();
            ShowFrames(3);
        }
        Step();
        times.Execute();
        Frame(1e-4f);
        const Platform::SceneObject& strings = *VisualOf(player).Object().Find("RacketStrokeIK_U");
        EXPECT_LT(Distance(strings.transform.Position(), ball), 0.12f)
            << told.what << ": " << (strings.transform.Position() - ball).x << ", "
            << (strings.transform.Position() - ball).y << ", " << (strings.transform.Position() - ball).z;
        player.Destroy();
    }
}

// The racket must not turn around in the player's hand, because its trail would then draw a loop.
TEST_F(StrokeAnimationTest, RacketNeverTurnsAroundInTheHand) {
    constexpr float FrameSeconds = 1.0f / 60.0f, MostDegrees = 45.0f;
    const CharacterVisual& visual = VisualOf(AddPlayer(1, {0, 0, -10}));
    const Platform::SceneObject& strings = *visual.Object().Find("RacketStrokeIK_U");
    Platform::SceneObject& grip = *strings.Parent();
    Platform::SceneObject& edge = grip.CreateChild("edge");
    edge.transform.localPosition = strings.transform.localPosition + Vector3{0.1f, 0, 0};
    const auto clips = Platform::Stage::Of(engine)->assets.LoadClips("Player");

    for (const StrokeType hand : {StrokeType::Forehand, StrokeType::Backhand}) {
        for (const StrokeType kind :
             {StrokeType::Ground | StrokeType::Weak, StrokeType::Ground | StrokeType::Medium,
              StrokeType::Ground | StrokeType::Strong, StrokeType::Ground | StrokeType::SuperStrong,
              StrokeType::Ground | StrokeType::Low, StrokeType::Ground | StrokeType::Far,
              StrokeType::Ground | StrokeType::SuperFar, StrokeType::Ground | StrokeType::Forward,
              StrokeType::Ground | StrokeType::Body, StrokeType::Volley, StrokeType::Volley | StrokeType::Far,
              StrokeType::Smash, StrokeType::Service}) {
            Vector3 shaft, side;
            const auto watch = [&](const std::string& name) {
                const Platform::AnimationClip& clip = *clips->Find(name);
                for (float time = 0.0f; time < clip.length; time += FrameSeconds) {
                    const auto find = [&](const auto& part) { return visual.Animator().PlaceAt(part, clip, time); };
                    const Vector3 shaftBefore = std::exchange(shaft, find(strings) - find(grip));
                    const Vector3 sideBefore = std::exchange(side, find(edge) - find(strings));
                    if (shaftBefore == Vector3{}) continue;
                    const auto swing = Platform::Quaternion::FromToRotation(shaftBefore, shaft);
                    EXPECT_LT(Angle(swing * sideBefore, side), MostDegrees) << name << " after " << time << " s";
                }
            };
            watch(config.AnimationMetadata.FindPrepare(hand | kind)->Name);
            watch(config.AnimationMetadata.FindSwing(hand | kind)->Name);
        }
    }
}

TEST_F(StrokeAnimationTest, SwingAnimationEndsWithTheStroke) {
    GameEntity& player = AddPlayer(1, {0, 0, -10});
    StartSwing(player, 101);
    Step();
    EXPECT_TRUE(Is(player, Parameter::Swing));
    while (player.eCSClock().Tick < 106) Step();
    EXPECT_FALSE(Is(player, Parameter::Swing));
    EXPECT_FALSE(Is(player, Parameter::ForehandGroundStroke));
}

// The racket's trail must disappear even if a stroke ends early, for example because the match server cancels it.
TEST_F(StrokeAnimationTest, RacketTrailEndsWithTheStroke) {
    GameEntity& player = AddPlayer(1, {0, 0, -10});
    const auto& trail = *VisualOf(player).Object().GetInChildren<Platform::TrailRenderer>(true);
    StartSwing(player, 101);
    Step();
    EXPECT_TRUE(trail.IsEnabled());
    player.RemoveECSStroking();
    Step();
    EXPECT_FALSE(trail.IsEnabled());
}

TEST_F(StrokeAnimationTest, PlayersFaceTheNetBeforeEveryServe) {
    GameEntity& player = AddPlayer(1, {0, 0, -10});
    player.ReplaceECSInterpolation(0.2f);
    player.setECSCameraAnchor(true);
    player.AddECSCelebration(100);
    ShowFrames(60);
    const Platform::Transform& figure = VisualOf(player).Object().transform;
    ASSERT_LT(figure.Forward().z, -0.9f) << "a celebrating player faces the camera";

    player.RemoveECSCelebration();
    player.eCSPosition().Position = {1, 0, -12};
    GameStateEntity& match = *gameState.CreateEntity();
    match.AddECSRules(nullptr);
    match.AddECSStartRally(1);
    Step();
    ShowFrames(1);
    EXPECT_GT(figure.Forward().z, 0.99f);
    EXPECT_EQ(figure.Position(), player.eCSPosition().Position);
}

TEST_F(StrokeAnimationTest, WaitingServerBouncesTheBall) {
    GameEntity& server = AddPlayer(1, {1, 0, -12});
    server.AddECSServer(0);
    Step();  // the player stands still from tick 101 on
    while (!server.hasECSServeBounceAnimation()) Step();
    EXPECT_EQ(server.eCSClock().Tick, 101 + 16);
    const ECSServeBounceAnimationComponent bounce = server.eCSServeBounceAnimation();
    EXPECT_EQ(bounce.LeaveHandTick - bounce.StartTick, 6);
    EXPECT_EQ(bounce.BackToHandTick - bounce.StartTick, 12);
    EXPECT_EQ(bounce.EndTick - bounce.StartTick, 21);
    while (server.eCSClock().Tick < bounce.EndTick) Step();
    EXPECT_EQ(server.eCSServeBounceAnimation().StartTick, bounce.EndTick) << "the next bounce follows at once";
    EXPECT_TRUE(Is(server, Parameter::ServeBounce));
    // On a client, the opponent's clock can skip ticks. Skip the tick at which the bounce ends.
    server.eCSClock().Tick = server.eCSServeBounceAnimation().EndTick;
    Step();
    EXPECT_EQ(server.eCSServeBounceAnimation().StartTick, server.eCSClock().Tick)
        << "a new bounce must start after a skipped tick";

    server.AddECSServing(server.eCSClock().Tick);
    Step();
    EXPECT_FALSE(server.hasECSServeBounceAnimation());
    EXPECT_FALSE(Is(server, Parameter::ServeBounce));
    EXPECT_FALSE(server.hasECSServeIdle());
}

TEST_F(StrokeAnimationTest, BouncingStopsWhenTheServeStarts) {
    GameEntity& server = AddPlayer(1, {1, 0, -12});
    server.AddECSServer(0);
    while (!server.hasECSServeBounceAnimation()) Step();
    while (server.eCSClock().Tick + 1 < server.eCSServeBounceAnimation().EndTick) Step();
    server.AddECSServing(server.eCSClock().Tick);
    Step();
    EXPECT_FALSE(server.hasECSServeBounceAnimation());
    EXPECT_FALSE(Is(server, Parameter::ServeBounce));
}

TEST_F(StrokeAnimationTest, BallIsTossedFromHandToRacket) {
    GameEntity& server = AddPlayer(1, {1, 0, -12});
    server.AddECSServer(0);
    server.AddECSServing(100);
    const Vector3 contact{1.3f, 2.4f, -11.6f};
    server.AddECSStrokeContact({.TicksFromInitialPosition = 16,
                                .StrokeTick = 116,
                                .StrokePoint = contact,
                                .StrokeType = StrokeType::Service | StrokeType::Body});
    while (!server.hasECSThrowAnimation()) Step();
    EXPECT_EQ(server.eCSClock().Tick, 111);
    const CubicPolynomialInterpolationUtil& way = *server.eCSThrowAnimation().Cubic;
    EXPECT_LT(Distance(way.Get(0.0f), VisualOf(server).GetBallSlotOnHand()), 1e-4f);
    EXPECT_LT(Distance(way.Get(1.0f), contact), 1e-4f);
    EXPECT_GT(way.Get(0.65f).y, contact.y) << "the ball falls onto the racket";
}

TEST_F(StrokeAnimationTest, SwingWithoutABallEndsAutomaticallyOrAtTheNextStroke) {
    GameEntity& player = AddPlayer(1, {0, 0, -10});
    GameEntity& other = AddPlayer(2, {0, 0, 10});
    const auto swing = [&] {
        game.CreateEntity()->AddECSFakeStrokeAnimation(
            {.Id = 1, .Type = Forehand, .StartTick = player.eCSClock().Tick});
    };
    const auto& swings = game.GetGroup(GameMatcher::ECSFakeStrokeAnimation);
    swing();
    Step();
    EXPECT_TRUE(Is(player, Parameter::Swing));
    for (int i = 0; i < 40; ++i) Step();
    EXPECT_TRUE(swings.Empty());
    EXPECT_FALSE(Is(player, Parameter::Swing));
    swing();
    StartSwing(other, 150);
    Step();
    EXPECT_TRUE(swings.Empty());
    EXPECT_FALSE(Is(player, Parameter::Swing));
}

}  // namespace
