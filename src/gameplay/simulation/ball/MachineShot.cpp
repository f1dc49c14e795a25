/*
 * Sends a ball into flight from a ball machine, without the collision and the landing check that a
 * player's stroke goes through. LaunchFromMachine sets up the flight and clears what was planned
 * for the previous one. It doesn't report the launch, so a caller that wants the event has to call
 * CreateMachineLaunchEvent too.
 */
#include "gameplay/simulation/ball/MachineShot.h"

#include "ecs/generated/components/core.h"
#include "ecs/generated/components/flight.h"
#include "ecs/generated/components/practice.h"
#include "ecs/generated/components/rules.h"
#include "gameplay/simulation/ball/FlightConstants.h"
#include "gameplay/simulation/court/ECSRules.h"
#include "gameplay/simulation/tuning/GameplayParamsAsset.h"

namespace Gameplay {

using Platform::Vector3;

Vector3 GetSpawnPosition(const GameEntity& machine) {
    // The spawn point is added as it is, so turning the machine doesn't move it.
    return machine.eCSPosition().Position + machine.eCSBallMachine().SpawnPoint;
}

void LaunchFromMachine(const GameEntity& machine, GameEntity& ball, Vector3 velocity, const GameStateEntity& court,
                       const GameplayParamsAsset& parameters) {
    constexpr Vector3 Restitution{0.7f, 0.9f, 0.7f};  // the same on every court surface
    const ECSRules& rules = *court.eCSRules().Rules;
    const Vector3 from = GetSpawnPosition(machine);
    const float radius = ball.eCSBall().RadiusInFlight;
    ball.ReplaceECSFlightState(from, velocity, Restitution,
                               FlightConstants(1.0f, court.eCSCourtTerrain().TerminalVelocity()), radius,
                               rules.GetNetHeight({velocity.x, 0.0f, velocity.z}, from), rules.GetVisibleNetBounds(),
                               StrokeType::None, {radius}, {parameters.LetRestitution(), parameters.LetFriction()});
    ball.eCSFlightState().GenerateTrajectory();
    ball.eCSBall().ParametricTime = 0.0f;
    ball.setECSInGame(true);
    ball.ReplaceECSOwner(machine.eCSPlayer().Id);
    // The previous ball may have had no planned contact or receiver, so both are checked first. A
    // leftover contact would let ECSBallStrokeCreateCollisionSystem apply an outdated plan.
    if (ball.hasECSStrokeContact()) ball.RemoveECSStrokeContact();
    if (ball.hasECSExpectedReceiver()) ball.RemoveECSExpectedReceiver();
    ball.setECSInvisible(false);
    // Both flags are set without a look at the trajectory, so the caller has to choose a velocity
    // that suits them.
    ball.setECSValidTrajectory(true);
    ball.setECSLandInbounds(true);
    ball.setECSPhysics(false);
}

void CreateMachineLaunchEvent(GameContext& game) {
    GameEntity* launch = game.CreateEntity();
    launch->setECSBallMachineLaunch(true);
    launch->setECSFixedLateDestroy(true);
}

}  // namespace Gameplay
