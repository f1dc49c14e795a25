#include "gameplay/simulation/receive/ECSReceivePositionSystem.h"

#include <algorithm>

#include "ecs/generated/components/bot.h"
#include "ecs/generated/components/core.h"
#include "ecs/generated/components/flight.h"
#include "ecs/generated/components/input.h"
#include "ecs/generated/components/movement.h"
#include "ecs/generated/components/rules.h"
#include "gameplay/simulation/geometry/GeometryLineRectClampUtil.h"
#include "gameplay/simulation/receive/ReceiveHeatmapDrawer.h"
#include "gameplay/simulation/receive/SanitizedTime.h"
#include "gameplay/simulation/receive/StartReaction.h"
#include "gameplay/simulation/receive/UnreachableBallReception.h"
#include "platform/math/Mathf.h"

namespace Gameplay {

using Platform::Rect;

namespace {

// Moves the position into the walk area. Unlike in Rect::Contains, all borders belong to the area.
Vector3 ClampPositionToBoundary(Vector3 position, const Rect& walkArea) {
    return {std::min(std::max(position.x, walkArea.XMin()), walkArea.XMax()), position.y,
            std::min(std::max(position.z, walkArea.YMin()), walkArea.YMax())};
}

// Returns the number of the bounce that ends the receiver's chance to strike the ball: 1 if the ball lands outside the
// court, otherwise 2.
int LastBounce(const GameEntity& ball) { return ball.isECSValidTrajectory() ? 2 : 1; }

// Selects how a player reacts to a ball that they can't strike. If the ball passes them before they are able to swing,
// they watch it fly by, and this function returns true. Otherwise, they visibly give up, but only if the ball lands
// inside the court.
bool MissBall(GameEntity& player, const GameEntity& ball) {
    const bool flyBy = UnreachableBallReception::IsFlyBy(player, ball.eCSFlightState().Trajectory());
    if (flyBy) {
        player.setECSFlyBy(true);
    } else {
        player.setECSGiveUp(ball.isECSLandInbounds());
    }
    return flyBy;
}

}  // namespace

ECSReceivePositionSystem::ECSReceivePositionSystem(GameContext& game, InputContext& input, GameStateContext& gameState,
                                                   ReceiveStrategyWrapper& lookAhead)
    : game(game),
      input(input),
      gameState(gameState),
      balls(game.GetGroup(GameMatcher::AllOf(GameMatcher::ECSBall, GameMatcher::ECSFlightState))),
      players(Needs(game.GetGroup(GameMatcher::AllOf(GameMatcher::ECSPlayer, GameMatcher::ECSPosition,
                                                     GameMatcher::ECSSpeed, GameMatcher::ECSClockable)
                                      .NoneOf(GameMatcher::ECSLockedMovement, GameMatcher::ECSReceiver)))),
      rules(gameState.GetGroup(GameStateMatcher::ECSRules)),
      strategy(maxReach, lookAhead) {
    Needs(input.GetGroup(InputMatcher::ECSReceiveBallInput));
}

void ECSReceivePositionSystem::Execute() {
    for (GameEntity* ball : balls) {
        for (GameEntity* player : players) {
            const int32_t id = player->eCSPlayer().Id;
            for ([[maybe_unused]] InputEntity* receive : input.GetEntitiesWithECSReceiveBallInput(id)) {
                for (GameStateEntity* walkArea : gameState.GetEntitiesWithECSWalkArea(id)) {
                    for (GameStateEntity* match : rules) Receive(*player, *ball, *walkArea, *match);
                }
            }
        }
    }
}

void ECSReceivePositionSystem::Receive(GameEntity& player, GameEntity& ball, const GameStateEntity& walkArea,
                                       const GameStateEntity& rules) {
    StartReaction(player);

    const ECSFlightStateComponent& flight = ball.eCSFlightState();
    const FreezeData freeze = !flight.CrossNet() ? FollowBallIntoNet(player, ball, walkArea)
                              : flight.IsLet()   ? ReceiveLet(player, ball, walkArea, rules)
                                                 : ReceiveOverNet(player, ball, walkArea, rules);
    PlanContact(freeze, ball, player);

    if (flight.CrossNet() && player.hasECSScoreHeatmapDebug() && player.eCSScoreHeatmapDebug().Drawer) {
        player.eCSScoreHeatmapDebug().Drawer->Draw(player.eCSBallReception().Position,
                                                   strategy.Candidates().GetBallPositionData(),
                                                   strategy.Candidates().GetScoreData());
    }
}

FreezeData ECSReceivePositionSystem::ReceiveLet(GameEntity& player, GameEntity& ball, const GameStateEntity& walkArea,
                                                const GameStateEntity& rules) {
    const float timeScale = game.eCSTimeScale().Factor;
    LetFreezeData freeze = strategy.GetFreezeDataWithLet(player, ball, walkArea, rules);
    freeze.TicksTillStrokeContact = SanitizeTicks(timeScale, freeze.TicksTillStrokeContact);
    freeze.TimeTillLetReaction = SanitizeTime(timeScale, freeze.TimeTillLetReaction);

    Vector3 reception = freeze.ReceivePosition;
    if (!freeze.IsValid()) {
        reception = MissBall(player, ball)
                        ? freeze.BeforeLetReceivePosition
                        : UnreachableBallReception::GetLetReceivePositionUntilBounce(
                              LastBounce(ball), player, ball.eCSFlightState().Trajectory(), reception,
                              freeze.BeforeLetReceivePosition, freeze.TimeTillLetReaction);
    }
    reception = ClampPositionToBoundary(reception, walkArea.eCSRect().Value);
    player.ReplaceECSBallReception(reception);
    player.ReplaceECSLetReception(freeze.TimeTillLetReaction, reception);
    return freeze;
}

FreezeData ECSReceivePositionSystem::ReceiveOverNet(GameEntity& player, GameEntity& ball,
                                                    const GameStateEntity& walkArea, const GameStateEntity& rules) {
    FreezeData freeze = strategy.GetFreezeDataWithoutLet(player, ball, walkArea, rules);
    freeze.TicksTillStrokeContact = SanitizeTicks(game.eCSTimeScale().Factor, freeze.TicksTillStrokeContact);

    Vector3 reception = freeze.ReceivePosition;
    if (!freeze.IsValid()) {
        reception = MissBall(player, ball)
                        ? player.eCSPosition().Position
                        : UnreachableBallReception::GetUnreachableBallReception(
                              LastBounce(ball), player, ball.eCSFlightState().Trajectory(), reception);
    }
    player.ReplaceECSBallReception(ClampPositionToBoundary(reception, walkArea.eCSRect().Value));
    return freeze;
}

FreezeData ECSReceivePositionSystem::FollowBallIntoNet(GameEntity& player, const GameEntity& ball,
                                                       const GameStateEntity& walkArea) {
    const FreezeData freeze = ReceiveStrategy::GetFreezeDataWhenDoesNotCrossNet(player, ball);
    const Rect& area = walkArea.eCSRect().Value;
    const Vector3 position = player.eCSPosition().Position;
    Vector3 reception = UnreachableBallReception::GetNotCrossNetBallReception(
        player, ball.eCSFlightState().Trajectory(), freeze.ReceivePosition);
    if (!area.Contains({reception.x, reception.z})) {
        reception =
            GeometryLineRectClampUtil::ClampPosition(area, {position.x, position.z}, {reception.x, reception.z});
    }
    player.ReplaceECSBallReception(ClampPositionToBoundary(reception, area));
    return freeze;
}

// Stores the planned stroke in both the player and the ball. Replaces existing components, because a player can still
// have some from the previous ball. When only the player is being resimulated, doesn't change the ball's planned
// stroke.
void ECSReceivePositionSystem::PlanContact(const FreezeData& freeze, GameEntity& ball, GameEntity& player) const {
    const bool ballTakesPart = !player.hasECSFastForward();
    player.eCSPlayer().LastInputPosition = Vector3::Zero;
    ball.ReplaceECSBallAdjustedScore(freeze.AdjustedScore.BallAngleAdjustment,
                                     freeze.AdjustedScore.InputPositionAdjustment,
                                     freeze.AdjustedScore.StrokePowerAdjustment);
    if (ballTakesPart) ball.ReplaceECSExpectedReceiver(player.eCSPlayer().Id);
    if (!freeze.IsValid()) return;

    // Take the ball out of play if the planned stroke can't count: if it would hit a serve before the bounce, if the
    // ball lands outside the court first, or if the ball is a serve that lands inside after touching the net.
    const ECSFlightStateComponent& flight = ball.eCSFlightState();
    const int32_t bounceTicks = Platform::Mathf::TruncateToInt(
        flight.Trajectory().TimeTillNthBounce(1) / flight.Constants.Power / game.eCSTimeScale().scaledFixedDeltaTime());
    const bool volley = bounceTicks >= freeze.TicksTillStrokeContact;
    const bool decided =
        volley ? ball.isECSService() : !ball.isECSValidTrajectory() || (ball.isECSService() && flight.IsLet());
    if (decided) {
        ball.setECSInGame(false);
        return;
    }

    const auto plan = [&](GameEntity& entity) {
        entity.ReplaceECSStrokeContact(freeze.TicksTillStrokeContact,
                                       freeze.TicksTillStrokeContact + entity.eCSClock().Tick, freeze.StrokePoint,
                                       freeze.StrokeType, freeze.ScoreVariables, freeze.LongCatch);
    };
    if (ballTakesPart) plan(ball);
    plan(player);
}

}  // namespace Gameplay
