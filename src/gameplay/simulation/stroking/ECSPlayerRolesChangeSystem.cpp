#include "gameplay/simulation/stroking/ECSPlayerRolesChangeSystem.h"

#include "ecs/generated/components/flight.h"
#include "ecs/generated/components/input.h"
#include "flight/FixedStep.h"
#include "gameplay/simulation/tuning/GameConfig.h"

namespace Gameplay {

ECSPlayerRolesChangeSystem::ECSPlayerRolesChangeSystem(const GameConfig& config, GameContext& game, InputContext& input,
                                                       TimeoutContext& timeout)
    : config(config),
      game(game),
      timeout(timeout),
      strokes(input.GetGroup(InputMatcher::ECSStrokeInput)),
      receives(input.GetGroup(InputMatcher::ECSReceiveBallInput)) {
    NeedsOneOf(strokes, receives);
}

void ECSPlayerRolesChangeSystem::Execute() {
    for (const InputEntity* stroke : strokes) {
        GameEntity& striker = *game.GetEntitiesWithECSPlayer(stroke->eCSStrokeInput().OwnerId).SingleEntity();
        striker.setECSStroker(true);
        if (striker.hasECSServing()) striker.RemoveECSServing();
        if (striker.hasECSReceiver()) striker.RemoveECSReceiver();
    }
    for (const InputEntity* entity : receives) {
        const ECSReceiveBallInputComponent& receive = entity->eCSReceiveBallInput();
        GameEntity& receiver = *game.GetEntitiesWithECSPlayer(receive.OwnerId).SingleEntity();
        if (receiver.hasECSReceiver()) continue;
        receiver.setECSStroker(false);
        receiver.AddECSReceiver(receive.BallId);
        receiver.setECSLockedMovement(true);
        receiver.setECSServiceReceiver(false);
        BlockMoveInput();
    }
}

// Makes the match ignore taps to move for a short time. Otherwise, a late tap that was meant for the previous stroke
// would make the player walk away from the ball.
void ECSPlayerRolesChangeSystem::BlockMoveInput() const {
    const float seconds = config.Parameters.MoveInputBlockTimeMs() / 1000.0f;
    TimeoutEntity* timer = timeout.CreateEntity();
    timer->AddECSFixedTimer(Platform::Mathf::RoundToInt(seconds / FixedStep::Seconds()));
    timer->setECSBlockMoveInput(true);
    timer->setECSDestroyWhenExpired(true);
}

}  // namespace Gameplay
