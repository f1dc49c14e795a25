#include "gameplay/simulation/bullseye/BullseyeMachineSystems.h"

#include "ecs/generated/components/bullseye.h"
#include "ecs/generated/components/core.h"
#include "ecs/generated/components/input.h"
#include "ecs/generated/components/practice.h"
#include "ecs/generated/components/rules.h"
#include "gameplay/simulation/ball/MachineShot.h"

namespace Gameplay {

namespace {

constexpr Platform::Vector3 LaunchVelocity{0.0f, 3.0f, -30.0f};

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
        input.CreateEntity()->AddECSReceiveBallInput(match->eCSClock().Tick, PracticePlayerId, ball->eCSBall().Id);
    }
    LaunchFromMachine(*machine, *ball, LaunchVelocity, *match, parameters);
    CreateMachineLaunchEvent(game);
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
