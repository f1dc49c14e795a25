#include "gameplay/simulation/bullseye/BullseyeRound.h"

#include "ecs/generated/components/bullseye.h"
#include "ecs/generated/components/core.h"
#include "ecs/generated/components/flight.h"
#include "ecs/generated/components/movement.h"
#include "gameplay/simulation/bullseye/BullseyeMatchSetupController.h"

namespace Gameplay {

void TargetSetup(const BullseyeSetupTurnController& turn, size_t index, GameEntity& target) {
    const BullseyeSetupTargetKeyController key =
        index < turn.TargetKeys.size() ? turn.TargetKeys[index] : BullseyeSetupTargetKeyController();
    target.eCSBullseyeTarget() = {key.RadiusA(), key.RadiusB(), key.RadiusC()};
    target.eCSBullseyeTargetPosition().Position = key.Position;
    target.eCSBullseyeTargetAnim().KeyPos.assign(1, key.Position);
}

BullseyeRound::BullseyeRound(Contexts& contexts)
    : timeout(contexts.timeout()),
      machines(contexts.game().GetGroup(
          GameMatcher::AllOf(GameMatcher::ECSBallMachine, GameMatcher::ECSBullseyeMachineBall))),
      targets(contexts.game().GetGroup(GameMatcher::ECSBullseyeTarget)),
      players(contexts.game().GetGroup(
          GameMatcher::AllOf(GameMatcher::ECSPracticePlayer, GameMatcher::ECSPlayer, GameMatcher::ECSClock))),
      balls(contexts.game().GetGroup(GameMatcher::ECSBall)) {}

bool BullseyeRound::IsPlayable() const {
    return !machines.Empty() && !targets.Empty() && !players.Empty() && !balls.Empty();
}

void BullseyeRound::Start(GameStateEntity& match) const {
    match.eCSClock().Tick = 0;
    match.eCSNonFixedClock().Time = 0.0f;
    match.setECSBullseyeStateRoundStarting(false);

    GameEntity& machine = *machines.SingleEntity();
    const int32_t turn = match.eCSBullseyeTurn().Turn;
    const int32_t magazine =
        match.eCSBullseyeMatchSetup().Setup->BallsLeftInTurn(turn, match.eCSBullseyeBallsLeft().BallsLeft);
    machine.eCSBullseyeMachineBall().BallCount = magazine;
    machine.setECSInGame(magazine > 0);
    for (GameEntity* target : targets) target->setECSInGame(true);

    GameEntity& player = *players.SingleEntity();
    player.eCSClock().Tick = 0;
    Release(player);
    if (player.hasECSStroking()) player.RemoveECSStroking();
    player.setECSStroked(false);
    player.setECSStroker(false);
    for (GameEntity* ball : balls) ball->setECSInGame(false);

    if (magazine > 0) {
        match.setECSBullseyeStateRoundRunning(true);
    } else {
        End(match);
    }
}

void BullseyeRound::Apply(GameEntity& result, GameStateEntity& match) const {
    const ECSBullseyeHitResultComponent& hit = result.eCSBullseyeHitResult();
    if (hit.ResType == HitResulType::Hit) match.eCSBullseyeScore().Score += hit.Score;
    for (GameEntity* ball : balls) ball->setECSInGame(false);
    for (GameEntity* player : players) {
        if (player->hasECSReceiver()) Release(*player);  // after a miss, the player still waits for the ball
    }
    result.Destroy();
}

// Makes the player ready for the next ball. Without this, a player who missed a ball would keep waiting for it and
// couldn't receive another one.
void BullseyeRound::Release(GameEntity& player) const {
    if (player.hasECSStrokeContact()) player.RemoveECSStrokeContact();
    if (player.hasECSRecoverMovement()) player.RemoveECSRecoverMovement();
    if (player.hasECSReceiver()) player.RemoveECSReceiver();
    if (player.hasECSServer()) player.RemoveECSServer();
    player.setECSMissedStroke(false);
    player.setECSLockedMovement(false);
    player.setECSGiveUp(false);
    player.setECSFlyBy(false);
    for (TimeoutEntity* timer : timeout.GetEntitiesWithECSResumeLockedMovement(player.eCSPlayer().Id)) timer->Destroy();
}

bool BullseyeRound::IsMachineEmpty() const { return !machines.SingleEntity()->isECSInGame(); }

void BullseyeRound::End(GameStateEntity& match) const {
    for (GameEntity* target : targets) target->setECSInGame(false);
    machines.SingleEntity()->setECSInGame(false);  // already false, unless a lost connection ends the round
    match.setECSBullseyeStateRoundRunning(false);
    match.setECSBullseyeStateRoundEnding(true);
}

}  // namespace Gameplay
