#include "court/hud/aim/ErrorPlaceSystems.h"

#include "court/presentation/aim/RandomPolarNetVisualController.h"
#include "ecs/generated/components/core.h"
#include "ecs/generated/components/court_view.h"
#include "ecs/generated/components/flight.h"
#include "ecs/generated/components/input.h"
#include "ecs/generated/components/movement.h"
#include "ecs/generated/components/rules.h"
#include "flight/TrajectoryPlanner.h"
#include "gameplay/simulation/ball/FlightConstants.h"
#include "platform/loop/Engine.h"

namespace Gameplay {

using Platform::Vector3;

namespace {

constexpr auto Rings = GameMatcher::AllOf(GameMatcher::ECSLocalPlayerErrorVisual, GameMatcher::ECSRootTransform);

void Place(const GameEntity& ring, Vector3 position) {
    constexpr float AboveCourt = 0.001f;
    Platform::SceneObject& object = *ring.eCSRootTransform().Transform;
    object.GetEngine().tweens.Kill(object);
    object.transform.SetPosition({position.x, AboveCourt, position.z});
}

}  // namespace

ECSLocalPlayerTrajectoryTargetVisualFeetPositionSystem::ECSLocalPlayerTrajectoryTargetVisualFeetPositionSystem(
    GameContext& game, InputContext& input)
    : rings(Needs(game.GetGroup(Rings))),
      waiting(game.GetGroup(GameMatcher::AllOf(GameMatcher::ECSLocalPlayer, GameMatcher::ECSRootTransform)
                                .AnyOf(GameMatcher::ECSReceiver, GameMatcher::ECSServing, GameMatcher::ECSServer)
                                .NoneOf(GameMatcher::ECSStroking))),
      savedStrokes(game.GetGroup(GameMatcher::ECSSavedStrokeInput)),
      strokes(input.GetGroup(InputMatcher::ECSStrokeInput)) {}

void ECSLocalPlayerTrajectoryTargetVisualFeetPositionSystem::Execute() {
    if (!savedStrokes.Empty() || !strokes.Empty()) return;
    for (const GameEntity* player : waiting) {
        const Vector3 feet = player->eCSRootTransform().Transform->transform.Position();
        for (const GameEntity* ring : rings) Place(*ring, feet);
    }
}

ECSLocalPlayerTrajectoryTargetVisualStrokePositionSystem::ECSLocalPlayerTrajectoryTargetVisualStrokePositionSystem(
    GameContext& game, InputContext& input)
    : rings(Needs(game.GetGroup(Rings))),
      aiming(game.GetGroup(GameMatcher::AllOf(GameMatcher::ECSLocalPlayer, GameMatcher::ECSAim, GameMatcher::ECSPlayer)
                               .NoneOf(GameMatcher::ECSStroker))),
      savedStrokes(game.GetGroup(GameMatcher::ECSSavedStrokeInput)),
      feet(game, input) {}

void ECSLocalPlayerTrajectoryTargetVisualStrokePositionSystem::Execute() {
    constexpr float ShortestFlight = 0.01f;
    if (!savedStrokes.Empty()) {
        for (const GameEntity* player : aiming) {
            const ECSAimComponent& aim = player->eCSAim();
            if (aim.TimeToLand <= ShortestFlight) continue;
            for (const GameEntity* ring : rings) {
                Place(*ring, aim.TargetPosition);
                ring->eCSLocalPlayerErrorVisual().Visual->DidReachFinalPosition();
            }
        }
    }
    feet.Execute();
}

ECSLocalPlayerErrorVisualTargetPositionSystem::ECSLocalPlayerErrorVisualTargetPositionSystem(
    GameContext& game, GameStateContext& gameState)
    : game(game),
      balls(game.GetGroup(GameMatcher::AllOf(GameMatcher::ECSBall, GameMatcher::ECSBallScore, GameMatcher::ECSClock,
                                             GameMatcher::ECSStrokeContact))),
      savedStrokes(game.GetGroup(GameMatcher::ECSSavedStrokeInput)),
      stroked(game.GetGroup(
          GameMatcher::AllOf(GameMatcher::ECSPlayer, GameMatcher::ECSLocalPlayer, GameMatcher::ECSStroked))),
      waiting(game.GetGroup(GameMatcher::AllOf(GameMatcher::ECSPlayer, GameMatcher::ECSLocalPlayer)
                                .AnyOf(GameMatcher::ECSReceiver, GameMatcher::ECSServer, GameMatcher::ECSServing)
                                .NoneOf(GameMatcher::ECSStroking))),
      courts(
          gameState.GetGroup(GameStateMatcher::AllOf(GameStateMatcher::ECSCourtTerrain, GameStateMatcher::ECSRules))) {}

void ECSLocalPlayerErrorVisualTargetPositionSystem::Execute() {
    MarkSavedStrokes();
    for (const GameEntity* player : stroked) {
        for (GameEntity* ring : game.GetEntitiesWithECSLocalPlayerErrorVisual(player->eCSPlayer().Id)) {
            ring->eCSLocalPlayerErrorVisual().SetTargetPositionVisible(true);
        }
    }
    for (const GameEntity* player : waiting) {
        const int32_t id = player->eCSPlayer().Id;
        if (!game.GetEntitiesWithECSSavedStrokeInput(id).Empty()) continue;
        for (GameEntity* ring : game.GetEntitiesWithECSLocalPlayerErrorVisual(id)) {
            ring->eCSLocalPlayerErrorVisual().SetTargetPositionVisible(false);
            ring->eCSLocalPlayerErrorVisual().SetNetVisible(false);
        }
    }
}

void ECSLocalPlayerErrorVisualTargetPositionSystem::MarkSavedStrokes() const {
    for (const GameEntity* entity : savedStrokes) {
        const ECSSavedStrokeInputComponent& stroke = entity->eCSSavedStrokeInput();
        const Vector3 velocity = stroke.InitialVelocity;
        for (const GameEntity* ball : balls) {
            for (const GameStateEntity* court : courts) {
                const TrajectoryPlanner planner(FlightConstants(1.0f, court->eCSCourtTerrain().TerminalVelocity()));
                const Vector3 landing =
                    planner.CalculateTargetPosition({ball->eCSStrokeContact().StrokePoint, velocity});
                for (GameEntity* ring : game.GetEntitiesWithECSLocalPlayerErrorVisual(stroke.PlayerId)) {
                    ECSLocalPlayerErrorVisualComponent& visual = ring->eCSLocalPlayerErrorVisual();
                    visual.Visual->SetShowScoreCircle(true);
                    visual.SetTargetPosition(landing);
                    visual.SetTargetDirection({velocity.x, 0.0f, velocity.z});
                    visual.SetNetVisible(true);
                }
            }
        }
    }
}

ECSLocalPlayerTrajectoryTargetVisibilitySystem::ECSLocalPlayerTrajectoryTargetVisibilitySystem(GameContext& game)
    : game(game),
      balls(game.GetGroup(GameMatcher::ECSBall)),
      rings(Needs(
          game.GetGroup(GameMatcher::AllOf(GameMatcher::ECSLocalPlayerErrorVisual, GameMatcher::ECSVisibility)))) {}

namespace {

// Returns whether the ball is still under way: it has neither clipped the net nor bounced twice.
bool IsUnderWay(const GameEntity& ball) {
    const NewTennisBallTrajectory& flight = ball.eCSFlightState().Trajectory();
    const bool hasClippedNet = flight.IsLet() && ball.eCSWarpedParametricTime().ParametricTime >= flight.CrossNetTime();
    return ball.eCSBall().ParametricTime < flight.TimeTillNthBounce(2) && !hasClippedNet;
}

bool ShowsError(const GameEntity& player, const GameEntity& ball) {
    const bool valid = !player.hasECSServer() || ball.isECSValidTrajectory();
    const bool isOwnShot = player.isECSStroker() && ball.isECSInGame() && valid && ball.hasECSOwner() &&
                           ball.eCSOwner().Id == player.eCSPlayer().Id;
    if (isOwnShot) return IsUnderWay(ball);
    return (player.hasECSReceiver() && ball.hasECSStrokeContact()) || (player.hasECSServing() && !player.hasECSAim()) ||
           player.hasECSStroking();
}

}  // namespace

void ECSLocalPlayerTrajectoryTargetVisibilitySystem::Execute() {
    for (GameEntity* ring : rings) {
        const GameEntity& player =
            *game.GetEntitiesWithECSPlayer(ring->eCSLocalPlayerErrorVisual().OwnerId).SingleEntity();
        if (!player.isECSLocalPlayer()) continue;
        for (const GameEntity* ball : balls) ring->eCSVisibility().SetVisible(ShowsError(player, *ball));
    }
}

}  // namespace Gameplay
