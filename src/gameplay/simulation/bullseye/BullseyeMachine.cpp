#include "gameplay/simulation/bullseye/BullseyeMachine.h"

#include "ecs/generated/components/bullseye.h"
#include "ecs/generated/components/core.h"
#include "ecs/generated/components/flight.h"
#include "ecs/generated/components/input.h"
#include "ecs/generated/components/practice.h"
#include "ecs/generated/components/rules.h"
#include "gameplay/simulation/ball/FlightConstants.h"
#include "gameplay/simulation/court/ECSRules.h"
#include "gameplay/simulation/tuning/GameplayParamsAsset.h"

namespace Gameplay {

using Platform::Vector3;

namespace {

constexpr Vector3 LaunchVelocity{0.0f, 3.0f, -30.0f};
constexpr Vector3 LaunchDirection{0.0f, 0.0f, -30.0f};
constexpr Vector3 Restitution{0.7f, 0.9f, 0.7f};

const Ecs::Group<GameEntity>& ActiveMachines(GameContext& game) {
    return game.GetGroup(GameMatcher::AllOf(GameMatcher::ECSBallMachine, GameMatcher::ECSInGame, GameMatcher::ECSPlayer,
                                            GameMatcher::ECSPosition, GameMatcher::ECSBullseyeMachineBall));
}
const Ecs::Group<GameEntity>& IdleBalls(GameContext& game) {
    return game.GetGroup(GameMatcher::AllOf(GameMatcher::ECSBall).NoneOf(GameMatcher::ECSInGame));
}

}  // namespace

ECSBullseyeMachineShotSystem::ECSBullseyeMachineShotSystem(const GameplayParamsAsset& parameters, Contexts& contexts)
    : parameters(parameters),
      game(contexts.game()),
      input(contexts.input()),
      matches(contexts.gameState().GetGroup(GameStateMatcher::AllOf(
          GameStateMatcher::ECSRules, GameStateMatcher::ECSBullseyeBallsLeft, GameStateMatcher::ECSCourtTerrain))),
      machines(ActiveMachines(game)),
      idleBalls(IdleBalls(game)),
      receives(input.GetGroup(InputMatcher::ECSReceiveBallInput)) {}

void ECSBullseyeMachineShotSystem::Execute() {
    const GameStateEntity* match = matches.GetSingleEntity();
    GameEntity* machine = machines.GetSingleEntity();
    GameEntity* ball = idleBalls.GetSingleEntity();
    if (!match || !machine || !ball) return;

    if (--machine->eCSBullseyeMachineBall().BallCount <= 0) machine->setECSInGame(false);
    if (receives.Empty()) {
        input.CreateEntity()->AddECSReceiveBallInput(match->eCSClock().Tick, BullseyePlayerId, ball->eCSBall().Id);
    }
    Launch(*machine, *ball, *match);

    GameEntity* launch = game.CreateEntity();
    launch->setECSBallMachineLaunch(true);
    launch->setECSFixedLateDestroy(true);
}

void ECSBullseyeMachineShotSystem::Launch(const GameEntity& machine, GameEntity& ball,
                                          const GameStateEntity& match) const {
    const ECSRules& rules = *match.eCSRules().Rules;
    const Vector3 from = machine.eCSPosition().Position + machine.eCSBallMachine().SpawnPoint;
    const float radius = ball.eCSBall().RadiusInFlight;
    ball.ReplaceECSFlightState(from, LaunchVelocity, Restitution,
                               FlightConstants(1.0f, match.eCSCourtTerrain().TerminalVelocity()), radius,
                               rules.GetNetHeight(LaunchDirection, from), rules.GetVisibleNetBounds(), StrokeType::None,
                               {radius}, {parameters.LetRestitution(), parameters.LetFriction()});
    ball.eCSFlightState().GenerateTrajectory();
    ball.eCSBall().ParametricTime = 0.0f;
    ball.setECSInGame(true);
    ball.ReplaceECSOwner(machine.eCSPlayer().Id);
    if (ball.hasECSStrokeContact()) ball.RemoveECSStrokeContact();
    if (ball.hasECSExpectedReceiver()) ball.RemoveECSExpectedReceiver();
    ball.setECSInvisible(false);
    ball.setECSValidTrajectory(true);
    ball.setECSLandInbounds(true);
    ball.setECSPhysics(false);
}

ECSBullseyeMachineDisconnectedSystem::ECSBullseyeMachineDisconnectedSystem(GameContext& game)
    : machines(ActiveMachines(game)),
      idleBalls(IdleBalls(game)),
      disconnections(Needs(game.GetGroup(GameMatcher::ECSBullseyeClientDisconnected))) {}

void ECSBullseyeMachineDisconnectedSystem::Execute() {
    if (disconnections.Empty() || idleBalls.Empty()) return;
    for (GameEntity* machine : machines) {
        machine->eCSBullseyeMachineBall().BallCount = 0;
        machine->setECSInGame(false);
    }
}

}  // namespace Gameplay
