#include "court/presentation/characters/animation/CelebrationSystems.h"

#include <algorithm>

#include "court/presentation/cameras/ICamera.h"
#include "court/presentation/characters/CharacterVisual.h"
#include "ecs/generated/components/core.h"
#include "ecs/generated/components/court_view.h"
#include "ecs/generated/components/flight.h"
#include "ecs/generated/components/rules.h"
#include "gameplay/simulation/court/ECSRules.h"
#include "gameplay/simulation/strokes/ReactionDurationCalculatorUtil.h"

namespace Gameplay {

namespace {

// Selects visible balls in flight. Exclude ECSServing when looking for the ball that decides a point, because a ball
// that is tossed for a serve flies outside the court, too.
constexpr auto DrawnBall =
    GameMatcher::AllOf(GameMatcher::ECSBall, GameMatcher::ECSFlightState, GameMatcher::ECSWarpedParametricTime,
                       GameMatcher::ECSBallVisual, GameMatcher::ECSOwner);
constexpr auto DrawnGoodBall =
    GameMatcher::AllOf(GameMatcher::ECSBall, GameMatcher::ECSFlightState, GameMatcher::ECSWarpedParametricTime,
                       GameMatcher::ECSBallVisual, GameMatcher::ECSOwner, GameMatcher::ECSValidTrajectory);

void Celebrate(GameEntity& player) { player.AddECSCelebration(player.eCSClock().Tick); }

// Returns whether the player has won the match. If somebody has forfeited, `Winner` is only the team that was ahead.
bool HasWon(const GameEntity& player, const ECSEndGameComponent& end) {
    if (end.Forfeiters.empty()) return player.eCSTeam().Team == end.Winner;
    return std::ranges::find(end.Forfeiters, player.eCSPlayer().Id) == end.Forfeiters.end();
}

}  // namespace

ECSCelebrationAddSystem::ECSCelebrationAddSystem(GameContext& game, GameStateContext& gameState)
    : game(game),
      goodBalls(game.GetGroup(DrawnGoodBall.NoneOf(GameMatcher::ECSCloseToLine, GameMatcher::ECSServing))),
      badBalls(game.GetGroup(
          DrawnBall.NoneOf(GameMatcher::ECSValidTrajectory, GameMatcher::ECSCloseToLine, GameMatcher::ECSServing))),
      receivers(
          game.GetGroup(GameMatcher::AllOf(GameMatcher::ECSClock, GameMatcher::ECSPlayer, GameMatcher::ECSReceiver)
                            .NoneOf(GameMatcher::ECSCelebration))),
      receiversWithPlan(game.GetGroup(GameMatcher::AllOf(GameMatcher::ECSReceiver, GameMatcher::ECSStrokeContact))),
      matches(gameState.GetGroup(GameStateMatcher::AllOf(GameStateMatcher::ECSGameState, GameStateMatcher::ECSRules)
                                     .NoneOf(GameStateMatcher::ECSEndGame))) {}

void ECSCelebrationAddSystem::Execute() {
    for (const GameStateEntity* match : matches) {
        for (const GameEntity* ball : goodBalls) CheckGoodBall(*ball);
        const Platform::Rect court = match->eCSRules().Rules->GetCourtLimits();
        for (const GameEntity* ball : badBalls) CheckBadBall(*ball, court);
    }
}

// Lets the striker celebrate once a ball that landed in bounds has won the point. This happens at the second bounce, or
// after the first bounce if the receiver can't reach the ball. If the receiver can reach it, their stroke is already
// planned, and the ball has an ECSStrokeContact component. In replays, only the receiver has this component.
void ECSCelebrationAddSystem::CheckGoodBall(const GameEntity& ball) const {
    const auto& trajectory = ball.eCSFlightState().Trajectory();
    const float time = ball.eCSWarpedParametricTime().ParametricTime;
    const bool isReached = ball.hasECSStrokeContact() || !receiversWithPlan.Empty();
    const bool isMissed = time > trajectory.TimeTillNthBounce(1) && !isReached && !receivers.Empty();
    if (time <= trajectory.TimeTillNthBounce(2) && !isMissed) return;
    for (GameEntity* striker : game.GetEntitiesWithECSPlayer(ball.eCSOwner().Id)) {
        if (!striker->hasECSServer() && !striker->hasECSCelebration()) Celebrate(*striker);
    }
}

void ECSCelebrationAddSystem::CheckBadBall(const GameEntity& ball, const Platform::Rect& court) const {
    const GameEntity* striker = game.GetEntitiesWithECSPlayer(ball.eCSOwner().Id).SingleEntity();
    if (striker->hasECSServer() && striker->eCSServer().TimesTried == 0) return;  // the player has a second serve
    const auto& trajectory = ball.eCSFlightState().Trajectory();
    const float time = ball.eCSWarpedParametricTime().ParametricTime;
    const Platform::Vector3 place = trajectory.PositionAtTime(time);
    if (time <= trajectory.TimeTillNthBounce(1) && court.Contains({place.x, place.z})) return;
    for (GameEntity* receiver : receivers) Celebrate(*receiver);
}

ECSCelebrationRemoveSystem::ECSCelebrationRemoveSystem(GameContext& game, GameStateContext& gameState)
    : celebrating(game.GetGroup(
          GameMatcher::AllOf(GameMatcher::ECSPlayer, GameMatcher::ECSCharacterVisual, GameMatcher::ECSCelebration))),
      serveStarts(gameState.GetGroup(GameStateMatcher::AllOf(GameStateMatcher::ECSRules)
                                         .AnyOf(GameStateMatcher::ECSStartRally, GameStateMatcher::ECSRetryServe))) {}

void ECSCelebrationRemoveSystem::Execute() {
    if (serveStarts.Empty()) return;
    for (GameEntity* player : celebrating) {
        player->eCSCharacterVisual().Visual->SetCelebrationFinal(false);
        player->RemoveECSCelebration();
    }
}

ECSCelebrationPlaySystem::ECSCelebrationPlaySystem(GameContext& game, GameStateContext& gameState)
    : game(game),
      celebrating(game.GetGroup(
          GameMatcher::AllOf(GameMatcher::ECSPlayer, GameMatcher::ECSCharacterVisual, GameMatcher::ECSCelebration))),
      players(game.GetGroup(GameMatcher::AllOf(GameMatcher::ECSPlayer, GameMatcher::ECSCharacterVisual))),
      matches(gameState.GetGroup(GameStateMatcher::AllOf(GameStateMatcher::ECSScore, GameStateMatcher::ECSRules))),
      endedMatches(
          gameState.GetGroup(GameStateMatcher::AllOf(GameStateMatcher::ECSGameState, GameStateMatcher::ECSEndGame))) {}

void ECSCelebrationPlaySystem::Execute() {
    const int32_t duration =
        ReactionDurationCalculatorUtil::GetCelebrationTickDuration(game.eCSTimeScale().unscaledFixedDeltaTime());
    for (const GameEntity* player : celebrating) {
        CharacterVisual& visual = *player->eCSCharacterVisual().Visual;
        const int32_t passed = player->eCSClock().Tick - player->eCSCelebration().StartTick;
        if (passed >= duration) {
            visual.ResetCelebrationTriggers();
        } else if (passed >= 0 && !visual.GetCelebration()) {
            visual.SetCelebrationFinal(HasWonMatchPoint(player->eCSTeam().Team));
            visual.TriggerPointCelebration();
        }
    }
    // Some matches end without a celebrated point, for example if the umpire reviewed the last ball or the opponent
    // forfeited.
    for (const GameStateEntity* match : endedMatches) {
        for (const GameEntity* player : players)
            player->eCSCharacterVisual().Visual->SetCelebrationFinal(HasWon(*player, match->eCSEndGame()));
    }
}

// Returns whether the team has won the match with the point that has just been played. The score doesn't include this
// point yet.
bool ECSCelebrationPlaySystem::HasWonMatchPoint(Team team) const {
    for (const GameStateEntity* match : matches) {
        const int32_t matchPoint = match->eCSRules().Rules->PointsToWinGame() - 1;
        const int32_t points = match->eCSScore().GetTeamScore(team);
        if (points >= matchPoint && points > match->eCSScore().GetOpponentTeamScore(team)) return true;
    }
    return false;
}

ECSCelebrationCameraSystem::ECSCelebrationCameraSystem(GameContext& game, GameStateContext& gameState)
    : celebrating(game.GetGroup(
          GameMatcher::AllOf(GameMatcher::ECSPlayer, GameMatcher::ECSCharacterVisual, GameMatcher::ECSCelebration))),
      cameras(game.GetGroup(GameMatcher::ECSGameplayCamera)),
      shownScores(gameState.GetGroup(
          GameStateMatcher::AllOf(GameStateMatcher::ECSLocalGameState, GameStateMatcher::ECSIntermission))) {}

void ECSCelebrationCameraSystem::Execute() {
    Platform::SceneObject* winner = nullptr;
    if (shownScores.Empty()) {
        for (const GameEntity* player : celebrating) winner = &player->eCSCharacterVisual().Visual->Object();
    }
    for (const GameEntity* camera : cameras) camera->eCSGameplayCamera().Interface->ShowWinner(winner);
}

}  // namespace Gameplay
