/*
 * Turns each stroke collision into a new flight. Launch builds the trajectory from the striker's
 * stroke, the planned contact and the court, and resets the ball's flight time. Rule then judges
 * the finished trajectory and stores the result in flags on the ball, so the outcome of a stroke
 * is known as soon as the ball is struck.
 */
#include "gameplay/simulation/ball/ECSBallStrokeSystem.h"

#include "ecs/generated/components/core.h"
#include "ecs/generated/components/flight.h"
#include "ecs/generated/components/movement.h"
#include "ecs/generated/components/rules.h"
#include "gameplay/simulation/ball/BallLanding.h"
#include "gameplay/simulation/ball/FlightConstants.h"
#include "gameplay/simulation/court/ECSRules.h"
#include "gameplay/simulation/strokes/StrokeUtil.h"
#include "gameplay/simulation/tuning/GameplayParamsAsset.h"

namespace Gameplay {

namespace {

// If the ball's mark on the ground is at most this many metres from a line, the umpire's call is reviewed.
constexpr float CloseToLine = 0.03f;

}  // namespace

ECSBallStrokeSystem::ECSBallStrokeSystem(GameContext& game, GameStateContext& gameState,
                                         const GameplayParamsAsset& parameters)
    : game(game),
      gameState(gameState),
      parameters(parameters),
      collisions(Needs(game.GetGroup(GameMatcher::ECSStrokeCollision))),
      courts(
          gameState.GetGroup(GameStateMatcher::AllOf(GameStateMatcher::ECSRules, GameStateMatcher::ECSCourtTerrain))) {}

void ECSBallStrokeSystem::Execute() {
    for (const GameEntity* struck : collisions) {
        const ECSStrokeCollisionComponent& collision = struck->eCSStrokeCollision();
        // Without a game state that has both rules and a court terrain, this loop doesn't run and
        // the collision starts no flight.
        for (const GameStateEntity* court : courts) {
            GameEntity& ball = *game.GetEntitiesWithECSBall(collision.BallId).SingleEntity();
            const GameEntity& striker = *game.GetEntitiesWithECSPlayer(collision.PlayerId).SingleEntity();
            // Launch has to come first, because Rule reads the trajectory that it generates.
            Launch(ball, striker, *court);
            Rule(ball, striker);
        }
    }
}

void ECSBallStrokeSystem::Launch(GameEntity& ball, const GameEntity& striker, const GameStateEntity& court) const {
    const ECSRules& rules = *court.eCSRules().Rules;
    const ECSCourtTerrainComponent& terrain = court.eCSCourtTerrain();
    const ECSStrokingComponent& stroke = striker.eCSStroking();
    const ECSStrokeContactComponent contact = ball.eCSStrokeContact();

    const TrajectoryMath::WorldConstants constants = GetConstants(
        stroke.StrokeType, *striker.eCSGameplayAttributes().CharacterAttributes, terrain.TerminalVelocity(), striker);
    // The restitution depends on how fast the ball falls when it lands, so this speed is
    // calculated before the flight state is filled.
    const float fall =
        TrajectoryMath::GetVelocityBeforeLanding(contact.StrokePoint, stroke.InitialVelocity, constants).y;
    const float radius = ball.eCSBall().RadiusInFlight;
    // The net height is requested for this stroke's direction and start point, so it has to be
    // looked up again for each stroke.
    ball.ReplaceECSFlightState(contact.StrokePoint, stroke.InitialVelocity, terrain.GetRestitution(fall), constants,
                               radius, rules.GetNetHeight(stroke.InitialVelocity.Normalized(), contact.StrokePoint),
                               rules.GetVisibleNetBounds(), contact.StrokeType, {radius},
                               {parameters.LetRestitution(), parameters.LetFriction()});
    ball.eCSFlightState().GenerateTrajectory();
    // Flight time counts from the strike. With the old value, the ball would start partway along
    // its new path.
    ball.eCSBall().ParametricTime = 0.0f;
    ball.ReplaceECSOwner(striker.eCSPlayer().Id);
    ball.ReplaceECSClock(striker.eCSClock().Tick);
    // Without a planned contact, the ball leaves the group that ECSBallStrokeCreateCollisionSystem
    // searches, so it can't be struck again until a new contact is planned.
    ball.RemoveECSStrokeContact();
    ball.RemoveECSExpectedReceiver();
}

void ECSBallStrokeSystem::Rule(GameEntity& ball, const GameEntity& striker) const {
    // The area belongs to the striker's ID, so it has to be the one in which this player's strokes
    // must land.
    const Platform::Rect inbounds =
        gameState.GetEntitiesWithECSInboundsArea(striker.eCSPlayer().Id).SingleEntity()->eCSRect().Value;
    const NewTennisBallTrajectory& trajectory = ball.eCSFlightState().Trajectory();
    const bool landsIn = BallWillLandInBounds(inbounds, trajectory);
    // A ball that the net stops is invalid even if it lands inside the area. The landing result is
    // also stored on its own in the next flag.
    ball.setECSValidTrajectory(landsIn && trajectory.CrossNet());
    ball.setECSLandInbounds(landsIn);
    ball.setECSLet(trajectory.IsLet());
    ball.setECSService(striker.hasECSServer());
    ball.setECSCloseToLine(OfficialReviewUtil::CloseToLine(GetBallEllipse(trajectory), inbounds, CloseToLine));
    // The strike ends the toss that ECSBallThrowStateCreateSystem started.
    ball.setECSThrow(false);
}

TrajectoryMath::WorldConstants ECSBallStrokeSystem::GetConstants(StrokeType strokeType,
                                                                 const Metagame::GameplayAttributes& attributes,
                                                                 Vector3 terminalVelocity, const GameEntity& player) {
    // A buff multiplies the stroke's power: 1.2 with a buff of 1.5 gives 1.8, so flight time then
    // runs 1.8 times as fast as at a power of 1.
    float power = StrokeUtil::GetRallyPower(strokeType, attributes);
    if (player.hasECSPowerBuff()) power *= player.eCSPowerBuff().Value;
    return FlightConstants(power, terminalVelocity);
}

}  // namespace Gameplay
