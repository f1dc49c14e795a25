#include "court/modes/practice/machine/ECSBallMachineSystems.h"

#include "court/modes/practice/machine/BallMachineCommand.h"
#include "court/modes/practice/machine/BallMachineRequestSystems.h"
#include "court/presentation/ball/effects/StrokeEffectSystems.h"
#include "ecs/generated/components/core.h"
#include "ecs/generated/components/practice.h"
#include "ecs/generated/components/rules.h"
#include "flight/FixedStep.h"
#include "flight/TrajectoryPlanner.h"
#include "gameplay/simulation/ball/FlightConstants.h"
#include "gameplay/simulation/ball/MachineShot.h"
#include "platform/scene/SceneObject.h"

namespace Gameplay {

using Platform::Quaternion;
using Platform::Vector3;

ECSBallMachineSystems::ECSBallMachineSystems(const GameConfig& config, Contexts& contexts)
    : Feature("Ball Machine Systems") {
    GameContext& game = contexts.game();
    TimeoutContext& timeout = contexts.timeout();
    Add<ECSBallMachineStrokeFailCancelSystem>(contexts.input(), timeout);
    Add<ECSBallMachineRequestCreateSystem>(game, timeout);
    Add<ECSBallMachineAlignmentSystem>(game, contexts.gameState());
    Add<ECSBallMachinePlayerStrokeFailSystem>(game, timeout);
    Add<ECSBallMachineSystem>(game, timeout, contexts.gameState(), config);
    Add<ECSBallMachineVisualTrailSystem>(game, timeout);
    Add<ECSBallMachineCommandExpiringSystem>(game);
    Add<ECSBallMachineStrokeFailRequestCreateSystem>(config, game, contexts.input(), timeout);
}

ECSBallMachineAlignmentSystem::ECSBallMachineAlignmentSystem(GameContext& game, GameStateContext& gameState)
    : gameState(gameState),
      machines(
          Needs(game.GetGroup(GameMatcher::AllOf(GameMatcher::ECSBallMachine, GameMatcher::ECSBallMachineVisual)))),
      commands(Needs(game.GetGroup(GameMatcher::ECSBallMachineCommand))) {}

void ECSBallMachineAlignmentSystem::Execute() {
    const GameEntity& command = *BallMachineCommand::GetCurrent(commands);
    for (const GameEntity* machine : machines) {
        Vector3 direction;
        if (command.hasECSBallMachineVelocity()) {
            direction = command.eCSBallMachineVelocity().Value;
        } else if (command.isECSBallMachineRandom()) {
            for (const GameStateEntity* area : gameState.GetEntitiesWithECSInboundsArea(machine->eCSPlayer().Id)) {
                direction = BallMachineCommand::GetRandomShot(command, area->eCSRect().Value).target -
                            machine->eCSPosition().Position;
            }
        }
        if (direction.SqrMagnitude() < 1e-10f) continue;
        Platform::Transform& head = machine->eCSBallMachineVisual().HeadTransform().transform;
        head.SetRotation(
            Quaternion::Slerp(head.Rotation(), Quaternion::LookRotation(direction), 2.0f * FixedStep::Seconds()));
    }
}

ECSBallMachineSystem::ECSBallMachineSystem(GameContext& game, TimeoutContext& timeout, GameStateContext& gameState,
                                           const GameConfig& config)
    : game(game),
      gameState(gameState),
      config(config),
      dueRequests(Needs(DueBallMachineRequests(timeout))),
      machines(game.GetGroup(
          GameMatcher::AllOf(GameMatcher::ECSBallMachine, GameMatcher::ECSPlayer, GameMatcher::ECSPosition))),
      commands(
          game.GetGroup(GameMatcher::AllOf(GameMatcher::ECSBallMachineCommand, GameMatcher::ECSBallMachineRepetitions)
                            .NoneOf(GameMatcher::ECSExpired))),
      courts(
          gameState.GetGroup(GameStateMatcher::AllOf(GameStateMatcher::ECSRules, GameStateMatcher::ECSCourtTerrain))) {}

void ECSBallMachineSystem::Execute() {
    const GameStateEntity* court = courts.GetSingleEntity();
    if (!court) return;
    for (const TimeoutEntity* request : dueRequests) {
        for (const GameEntity* machine : machines) {
            GameEntity* command = BallMachineCommand::GetCurrent(commands);
            if (!command) continue;
            const Vector3 velocity = GetLaunchVelocity(*machine, *command, *court);
            for (GameEntity* ball : game.GetEntitiesWithECSBall(request->eCSBallMachineRequest().BallId)) {
                LaunchFromMachine(*machine, *ball, velocity, *court, config.Parameters);
            }
            if (--command->eCSBallMachineRepetitions().Value == 0) command->setECSExpired(true);
            CreateMachineLaunchEvent(game);
        }
    }
}

Vector3 ECSBallMachineSystem::GetLaunchVelocity(const GameEntity& machine, const GameEntity& command,
                                                const GameStateEntity& court) const {
    if (command.hasECSBallMachineVelocity()) return command.eCSBallMachineVelocity().Value;
    Vector3 velocity;
    if (!command.isECSBallMachineRandom()) return velocity;
    for (const GameStateEntity* area : gameState.GetEntitiesWithECSInboundsArea(machine.eCSPlayer().Id)) {
        const BallMachineCommand::RandomShot shot = BallMachineCommand::GetRandomShot(command, area->eCSRect().Value);
        velocity =
            TrajectoryMath::GetShotLaunchVelocity(shot.speed, GetSpawnPosition(machine), shot.target,
                                                  FlightConstants(1.0f, court.eCSCourtTerrain().TerminalVelocity()));
    }
    return velocity;
}

ECSBallMachineCommandExpiringSystem::ECSBallMachineCommandExpiringSystem(GameContext& game)
    : usedUp(Needs(game.GetGroup(GameMatcher::AllOf(GameMatcher::ECSBallMachineCommand, GameMatcher::ECSExpired)))) {}

void ECSBallMachineCommandExpiringSystem::Execute() {
    for (GameEntity* command : usedUp) command->Destroy();
}

}  // namespace Gameplay
