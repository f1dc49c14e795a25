/*
 * Predicts when and where an opponent will meet a ball that is still marked local, by running the
 * receive strategy on a temporary copy of that opponent. Execute goes from the ball's owner to the
 * opposing team, Estimate makes the copy, Ask queries the strategy, and IsPlayed rejects contacts
 * that the rules rule out. ECSEstimatedStroke marks a ball as handled, and the reset system clears
 * it once the ball is no longer local.
 */
#include "court/presentation/ball/warp/ECSBallEstimateStrokeContactSystem.h"

#include "ecs/generated/components/core.h"
#include "ecs/generated/components/flight.h"
#include "ecs/generated/components/movement.h"
#include "gameplay/simulation/receive/SanitizedTime.h"
#include "gameplay/simulation/receive/StartReaction.h"

namespace Gameplay {

// The strategy is built from maxReach, and members are initialized in declaration order, so
// maxReach must stay declared before strategy.
ECSBallEstimateStrokeContactSystem::ECSBallEstimateStrokeContactSystem(GameContext& game, GameStateContext& gameState,
                                                                       ReceiveStrategyWrapper& lookAhead)
    : game(game),
      gameState(gameState),
      balls(game.GetGroup(GameMatcher::AllOf(GameMatcher::ECSBall, GameMatcher::ECSInGame, GameMatcher::ECSLocal)
                              .NoneOf(GameMatcher::ECSEstimatedStroke, GameMatcher::ECSStrokeContact))),
      rules(gameState.GetGroup(GameStateMatcher::ECSRules)),
      strategy(maxReach, lookAhead) {}

void ECSBallEstimateStrokeContactSystem::Execute() {
    for (GameEntity* ball : balls) {
        for (const GameEntity* striker : game.GetEntitiesWithECSPlayer(ball->eCSOwner().Id)) {
            for (const GameEntity* opponent : game.GetEntitiesWithECSTeam(striker->eCSTeam().GetOpponentTeam())) {
                if (!opponent->hasECSReceiver()) Estimate(*ball, *opponent);
            }
        }
    }
}

void ECSBallEstimateStrokeContactSystem::Estimate(GameEntity& ball, const GameEntity& receiver) {
    for (const GameStateEntity* walkArea : gameState.GetEntitiesWithECSWalkArea(receiver.eCSPlayer().Id)) {
        for (const GameStateEntity* match : rules) {
            // StartReaction changes the entity it is given, so it works on a copy and the real
            // opponent stays untouched. The copy lives in the same game context, so it must be
            // destroyed before the loop moves on.
            GameEntity* copy = game.CreateEntity();
            receiver.CopyTo(*copy);
            StartReaction(*copy);
            const FreezeData freeze = Ask(*copy, ball, *walkArea, *match);
            if (freeze.IsValid() && IsPlayed(ball, freeze.TicksTillStrokeContact)) {
                ball.ReplaceECSEstimatedStrokeContact(freeze.TicksTillStrokeContact,
                                                      ball.eCSClock().Tick + freeze.TicksTillStrokeContact,
                                                      freeze.StrokePoint);
            }
            // Set even when no contact was found; otherwise the ball would stay in the group and
            // the strategy would run again on each step.
            ball.setECSEstimatedStroke(true);
            copy->Destroy();
        }
    }
}

FreezeData ECSBallEstimateStrokeContactSystem::Ask(const GameEntity& receiver, GameEntity& ball,
                                                   const GameStateEntity& walkArea, const GameStateEntity& match) {
    const NewTennisBallTrajectory& flight = ball.eCSFlightState().Trajectory();
    if (!flight.IsLet() && std::isinf(flight.CrossNetTime())) {
        return ReceiveStrategy::GetFreezeDataWhenDoesNotCrossNet(receiver, ball);
    }
    FreezeData freeze = flight.IsLet() ? strategy.GetFreezeDataWithLet(receiver, ball, walkArea, match)
                                       : strategy.GetFreezeDataWithoutLet(receiver, ball, walkArea, match);
    freeze.TicksTillStrokeContact = SanitizeTicks(game.eCSTimeScale().Factor, freeze.TicksTillStrokeContact);
    return freeze;
}

// Returns whether the receiver can hit the ball before the rally is over.
bool ECSBallEstimateStrokeContactSystem::IsPlayed(const GameEntity& ball, int32_t ticks) const {
    const ECSFlightStateComponent& flight = ball.eCSFlightState();
    // Dividing trajectory time by the power gives game time, and dividing that by the step length
    // gives ticks. With a bounce at 1.0, power 1.25 and a step of 0.03, this is 26.67, cut to 26,
    // so contact at tick 26 is a volley and at tick 27 it is not.
    const int32_t bounceTicks = Platform::Mathf::TruncateToInt(
        flight.Trajectory().TimeTillNthBounce(1) / flight.Constants.Power / game.eCSTimeScale().scaledFixedDeltaTime());
    const bool volley = ticks <= bounceTicks;
    // A serve must bounce first and must not be a let. Other balls may be volleyed even if they
    // would land out, but after the bounce only a valid trajectory counts.
    if (ball.hasECSServing() && (volley || ball.isECSLet())) return false;
    return volley || ball.isECSValidTrajectory();
}

ECSBallEstimateStrokeContactResetSystem::ECSBallEstimateStrokeContactResetSystem(GameContext& game)
    : remoteBalls(game.GetGroup(
          GameMatcher::AllOf(GameMatcher::ECSBall, GameMatcher::ECSEstimatedStroke).NoneOf(GameMatcher::ECSLocal))) {}

void ECSBallEstimateStrokeContactResetSystem::Execute() {
    for (GameEntity* ball : remoteBalls) {
        ball->setECSEstimatedStroke(false);
        // The flag can be set without an estimate, when the strategy found no playable contact.
        if (ball->hasECSEstimatedStrokeContact()) ball->RemoveECSEstimatedStrokeContact();
    }
}

}  // namespace Gameplay
