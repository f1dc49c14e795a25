/*
 * Runs the camera systems on a small set of entities and checks which commands arrive at a camera
 * that merely records them, so framing plays no part here. The systems find the recording objects
 * through pointers stored in the camera entities. A test changes components such as the server,
 * the movement or the start of a rally, executes a system and compares the recorded mode, points
 * or calls. Where movement takes time, the clock must advance before the system executes.
 */
#include "court/presentation/ball/BallVisualController.h"
#include "court/presentation/cameras/ICamera.h"
#include "court/presentation/cameras/systems/CameraFollowingSystems.h"
#include "court/presentation/cameras/systems/CameraTeleportSystems.h"
#include "court/presentation/cameras/systems/ECSCameraFrameBallSystem.h"
#include "ecs/generated/components/core.h"
#include "ecs/generated/components/court_view.h"
#include "ecs/generated/components/flight.h"
#include "ecs/generated/components/movement.h"
#include "ecs/generated/components/rules.h"
#include "gameplay/rules/timers/FrameTimerSystems.h"
#include "gameplay/simulation/court/GameplayAssetsManager.h"
#include "tests/court/presentation/characters/CharacterFixture.h"
#include "tests/gameplay/Rules.h"
#include "tests/gameplay/simulation/FlightFixture.h"

using namespace Gameplay;
using Platform::SceneObject;
using Platform::Vector3;
using testing::ElementsAre;

namespace {

// Keeps the last value that each recorded setter received, and logs the calls for tracking and
// relaxing in order, so that a repeated call shows up as an extra entry. The setters with empty
// bodies accept calls that these tests don't check.
struct RecordedCamera final : Platform::Behaviour, ICamera {
    // Needs a Platform::Camera on the same object, because the result of Get is dereferenced
    // directly.
    Platform::Camera& Camera() const override { return *Object().Get<Platform::Camera>(); }
    CameraMode Mode() const override { return mode; }
    void SetMode(CameraMode value) override { mode = value; }
    Vector3 LookAt() const override { return lookAt; }
    void SetLookAt(Vector3 point) override { lookAt = point; }
    Vector3 Follow() const override { return follow; }
    void SetFollow(Vector3 point) override { follow = point; }
    void SetServingInterestPoints(CourtSide, HalfCourtSide) override {}
    void StartTracking(SceneObject&) override { log.push_back("track"); }
    void StartRelaxing() override { log.push_back("relax"); }
    void SetRelaxingNormalizedTime(float time) override { relaxed = time; }
    void SetOpponentTransform(SceneObject&) override {}
    void SetPlayerTransform(SceneObject&) override {}
    void SetAngleControllerScreenHeightOffset(float) override {}

    CameraMode mode = CameraMode::DisabledCamera;
    Vector3 lookAt, follow;
    float relaxed = 0.0f;
    std::vector<std::string> log;
};

struct RecordedCentralizer final : Platform::Behaviour, ICameraFollowCentralizer {
    void SetUpdatingPosition(bool value) override { updating = value; }
    void SetX(float value) override { x = value; }
    void SetFollowingPlayer(bool value) override { following = value; }

    bool updating = false, following = false;
    // Starts at 1 so that a reset to 0 can be told apart from a value that nobody has touched.
    float x = 1.0f;
};

// A match in which player 1 serves. The camera follows player 1.
class CameraSystemTest : public CharacterFixture {
protected:
    CameraSystemTest() {
        match.setECSGameState(true);
        match.AddECSRules(&rules);
        match.AddECSScore({});
        match.AddECSCourtProperties(court.CourtLimitsRect());
        shownMatch.setECSLocalGameState(true);
        ball.AddECSBall({.RadiusInFlight = 0.033f});
        // The recorded mode also starts as DisabledCamera, so another mode in a test must come
        // from a system.
        cameraEntity.AddECSGameplayCamera(false, &camera, {}, {}, CameraMode::DisabledCamera);
        player.setECSCameraAnchor(true);
        player.setECSLocalPlayer(true);
        config.CameraParameters =
            Platform::LoadDataAsset<CameraParametersAsset>(Platform::AssetsFolder() / "gameplay/CameraParameters.json");
    }

    // Must be declared before the rules, which are built from it: members are initialized in the
    // order of their declaration.
    const TennisCourtPropertiesAsset court = GameplayAssetsManager().CreateSinglesCourtProperties();
    ECSRules rules = OneServes(court);
    // The state is split between two entities: the tests put the start of a rally and a repeated
    // serve on the first, and the intermission on the second.
    GameStateEntity &match = *gameState.CreateEntity(), &shownMatch = *gameState.CreateEntity();
    GameEntity& player = AddPlayer(1, {2, 0, -12});
    GameEntity &ball = *game.CreateEntity(), &cameraEntity = *game.CreateEntity();
    RecordedCamera& camera = engine.scenes.Create("Rig").Add<RecordedCamera>();
};

TEST_F(CameraSystemTest, CameraFollowsThePlayersDestination) {
    ECSCameraSystem system(engine.time, config, rules, game);
    // The camera approaches its target over many steps, so the clock and the system advance
    // together until the followed point has settled.
    const auto settle = [&] {
        for (int i = 0; i < 300; ++i) {
            Frame();
            system.Execute();
        }
        return std::pair(camera.follow.x, camera.mode);
    };
    EXPECT_NEAR(settle().first, 2.0f, 1e-3f) << "the camera follows the player's position";
    EXPECT_NEAR(camera.lookAt.z, rules.GetOpposingTPosition({2, 0, -12}).z, 1e-3f);
    player.AddECSReceiver(0);
    // The test leaves the player's own position alone. An x of -3 can therefore come only from the
    // target of this movement.
    player.AddECSMovement({.ParametricInitialPosition = {2, 0, -12}, .TargetPosition = {-3, 0, -11}, .Speed = 4.0f});
    EXPECT_NEAR(settle().first, -3.0f, 1e-3f) << "the camera follows the player's destination";
    EXPECT_EQ(camera.mode, CameraMode::RallyCamera);
    player.RemoveECSReceiver();
    player.AddECSServer(0);
    EXPECT_EQ(settle().second, CameraMode::ServingCamera);
    // The lock is set while the serving mode is active and before the server component goes away,
    // so the system gets no step in which it could change the mode first.
    cameraEntity.setECSCameraLockMode(true);
    player.RemoveECSServer();
    EXPECT_EQ(settle().second, CameraMode::ServingCamera) << "a locked camera keeps its mode";
}

TEST_F(CameraSystemTest, AlternateCameraFollowsThePlayersDestination) {
    auto& rig = engine.scenes.Create("AlternateRig").Add<RecordedCamera>();
    auto& centralizer = rig.Object().Add<RecordedCentralizer>();
    // This rig gets an entity of its own, so the system under test writes to it and not to the
    // fixture's camera.
    game.CreateEntity()->AddECSAlternateGameplayCamera(false, &rig, &centralizer, {}, {}, CameraMode::DisabledCamera);
    ECSAlternateCameraSystem system(rules, game, gameState);
    // One step without a frame is enough here: the system hands over the target at once and leaves
    // gradual movement to the rig.
    const auto followed = [&] {
        system.Execute();
        return rig.follow;
    };
    EXPECT_EQ(followed(), (Vector3{2, 0, -12}));
    EXPECT_TRUE(centralizer.updating && centralizer.following);
    player.AddECSReceiver(0);
    player.AddECSMovement({.ParametricInitialPosition = {2, 0, -12}, .TargetPosition = {-3, 0, -11}, .Speed = 4.0f});
    EXPECT_EQ(followed(), (Vector3{-3, 0, -11}));
    // A known stroke point takes precedence over the target of the movement. Its height is
    // dropped, so (-2, 1, -10) becomes (-2, 0, -10) on the ground.
    player.AddECSStrokeContact({.TicksFromInitialPosition = 10, .StrokeTick = 10, .StrokePoint = {-2, 1, -10}});
    EXPECT_EQ(followed(), (Vector3{-2, 0, -10}));
    EXPECT_FALSE(centralizer.following);
    player.RemoveECSReceiver();
    player.AddECSServer(0);
    // Called only to execute the system; the followed point doesn't matter here.
    followed();
    EXPECT_EQ(rig.mode, CameraMode::ServingCamera);
    EXPECT_FALSE(centralizer.updating);
    EXPECT_EQ(centralizer.x, 0.0f) << "the collected position is reset";
}

TEST_F(CameraSystemTest, CameraJumpsToTheServe) {
    ECSServeTeleportCameraSystem request(game, gameState);
    ECSTeleportCameraSystem system(game);
    Ecs::IExecuteSystem& jump = system;
    // Plays one jump from request to camera. The request is an entity marked with ECSLateDestroy;
    // no system in this test removes it, so the lambda destroys it itself. Otherwise the next call
    // would count two.
    const auto start = [&] {
        request.Execute();
        request.Execute();  // a second step in the same frame must not add a request
        jump.Execute();
        const auto& requests = game.GetGroup(GameMatcher::ECSLateDestroy);
        EXPECT_EQ(requests.Count(), 1u);
        for (GameEntity* done : requests) done->Destroy();
    };
    match.AddECSStartRally(1);
    start();
    EXPECT_EQ(camera.follow, rules.GetServerPosition(0, 0, Team::A));
    EXPECT_EQ(camera.lookAt, rules.GetTPosition(Team::A));
    EXPECT_EQ(camera.mode, CameraMode::ServingCamera);
    // With 2 instead of 1, player 1 is the receiver: the camera must go to the receiving place and
    // use the rally mode.
    match.ReplaceECSStartRally(2);
    start();
    EXPECT_EQ(camera.follow, rules.GetServeReceiverPosition(0, 0, Team::A));
    EXPECT_EQ(camera.mode, CameraMode::RallyCamera);
    // The start of the rally is removed first, so that the next request can come only from the
    // repeated serve.
    match.RemoveECSStartRally();
    match.AddECSRetryServe({.TimesTried = 1});
    player.AddECSServer(1);
    start();
    EXPECT_EQ(camera.mode, CameraMode::ServingCamera) << "the server keeps the serving camera for a second serve";
}

TEST_F(CameraSystemTest, CameraTracksTheBallUntilItLeavesTheCourt) {
    // The ball starts at a height of 1 on player 1's half, at z = -10, and flies towards the other
    // half.
    const ECSFlightStateComponent flight = Drive({0, 1, -10}, {0, 0, 17}, 1.0f);
    ball.AddECSBallVisual(&Create<BallVisualController>("Ball"), {});
    ball.AddECSWarpedParametricTime({.ParametricTime = 0.1f});
    ball.AddECSFlightState(flight.InitialPosition, flight.InitialVelocity, flight.Restitution, flight.Constants,
                           flight.RadiusInFlight, flight.NetHeight, flight.NetMeshBounds, flight.StrokeType,
                           flight.BallParameters, flight.CollisionParameters);
    // The flight's fields are passed to the entity one by one, so the trajectory is generated on
    // the entity's own component.
    ball.eCSFlightState().GenerateTrajectory();
    ECSTimerSystems timers(engine.time, players.world);
    ECSCameraFrameBallSystem system(game, gameState);
    // The order matters: the frame advances the clock by 0.05 seconds, the timers take that time
    // over, and the camera system then reads the timers.
    const auto pass = [&](int frames) {
        for (int i = 0; i < frames; ++i) {
            Frame(0.05f);
            timers.Execute();
            system.Execute();
        }
    };
    ball.AddECSStrokeCollision({.PlayerId = 1, .SwipeNormalizedSpeed = 0.5f});
    // The component for the collision with the racket exists only during one step. If another step runs before the next
    // frame, the camera must react nevertheless.
    ball.RemoveECSStrokeCollision();
    pass(2);
    EXPECT_THAT(camera.log, ElementsAre("track"));
    // The new flight times end the tracking. The next step must both start the relaxing and report
    // its beginning, 0.
    ball.eCSWarpedParametricTime() = {0.1f, 1.2f, 0, 0, 0};
    pass(1);
    EXPECT_THAT(camera.log, ElementsAre("track", "relax"));
    EXPECT_EQ(camera.relaxed, 0.0f);
    shownMatch.setECSIntermission(true);
    pass(5);
    // Five frames make 0.25 seconds and yield 0.5, so the whole movement lasts 0.5 seconds.
    EXPECT_NEAR(camera.relaxed, 0.5f, 1e-4f) << "the intermission doesn't restart the movement";
    pass(10);
    // Four of these ten frames raise the value from 0.5 to 0.9. The next one ends the timer and
    // removes it without reporting 1, so 0.9 remains the last recorded value.
    EXPECT_NEAR(camera.relaxed, 0.9f, 1e-4f);
    EXPECT_FALSE(cameraEntity.hasECSTimerDuration());
    EXPECT_THAT(camera.log, ElementsAre("track", "relax"));
}

}  // namespace
