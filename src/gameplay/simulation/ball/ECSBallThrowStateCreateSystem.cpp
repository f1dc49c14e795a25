/*
 * Turns each throw input into a flight that starts at the server's hands. Toss first has
 * PlanServeContact store the planned contact in the ball, then derives the launch velocity from
 * the height of that contact. From then on, ECSBallParametricMovementSystem moves the ball as in
 * any other flight, until a stroke replaces the flight.
 */
#include "gameplay/simulation/ball/ECSBallThrowStateCreateSystem.h"

#include "ecs/generated/components/core.h"
#include "ecs/generated/components/flight.h"
#include "ecs/generated/components/input.h"
#include "ecs/generated/components/movement.h"
#include "gameplay/simulation/ball/BallTrajectoryUtil.h"
#include "gameplay/simulation/ball/FlightConstants.h"
#include "gameplay/simulation/ball/ServeToss.h"
#include "gameplay/simulation/tuning/GameConfig.h"

namespace Gameplay {

ECSBallThrowStateCreateSystem::ECSBallThrowStateCreateSystem(InputContext& input, GameContext& game,
                                                             const GameConfig& config)
    : game(game),
      config(config),
      throws(Needs(input.GetGroup(InputMatcher::ECSThrowInput))),
      balls(game.GetGroup(GameMatcher::ECSBall)) {}

void ECSBallThrowStateCreateSystem::Execute() {
    for (const InputEntity* toss : throws) {
        const ECSThrowInputComponent& input = toss->eCSThrowInput();
        // This needs exactly one ball, and one player with the input's owner ID.
        Toss(*balls.SingleEntity(), *game.GetEntitiesWithECSPlayer(input.OwnerId).SingleEntity(), input.SimulationTick);
    }
}

void ECSBallThrowStateCreateSystem::Toss(GameEntity& ball, const GameEntity& server, int32_t tick) const {
    const int32_t serverId = server.eCSPlayer().Id;
    ball.ReplaceECSOwner(serverId);
    ball.ReplaceECSClock(tick);
    ball.ReplaceECSServing(tick);
    PlanServeContact(ball, server, tick);
    ball.ReplaceECSExpectedReceiver(serverId);  // the serving player strikes the tossed ball
    ball.setECSThrow(true);
    ball.setECSInGame(true);
    // Results of an earlier stroke don't apply to a toss. ECSBallStrokeSystem sets these three
    // flags again when the ball is struck.
    ball.setECSValidTrajectory(false);
    ball.setECSLandInbounds(false);
    ball.setECSCloseToLine(false);

    // Compensate for the match's time scale, so that a toss always takes the same number of steps.
    const TrajectoryMath::WorldConstants air = FlightConstants(1.0f / game.eCSTimeScale().Factor);
    const Vector3 hands = BallTrajectoryUtil::BallPositionOnPlayerHands(
        server.eCSPosition().Position, *server.eCSGameplayAttributes().CharacterAttributes);
    // The contact was stored by PlanServeContact above. With a contact at 2.6 m and hands at 1.1
    // m, the ball has to rise 1.5 m within TossSeconds.
    const float rise = ball.eCSStrokeContact().StrokePoint.y - hands.y;
    const float radius = ball.eCSBall().RadiusInFlight;
    ball.eCSBall().ParametricTime = 0.0f;
    // At a time scale of 0.5, the power in `air` is 2, so each tick adds 2 * 0.5 = 1 fixed step of
    // flight time.
    ball.ReplaceECSFlightState(hands, BallTrajectoryUtil::GetThrowInitialVelocity(rise, TossSeconds, air),
                               {0.0f, 0.5f, 0.0f}, air, radius, 0.0f, {}, StrokeType::None, {radius},
                               {config.Parameters.LetRestitution(), config.Parameters.LetFriction()});
    ball.eCSFlightState().GenerateTrajectory();
}

}  // namespace Gameplay
