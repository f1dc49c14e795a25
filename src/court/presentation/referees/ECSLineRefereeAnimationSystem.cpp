#include "court/presentation/referees/ECSLineRefereeAnimationSystem.h"

#include "court/presentation/referees/LineRefereeVisualController.h"
#include "ecs/generated/components/core.h"
#include "ecs/generated/components/court_view.h"
#include "ecs/generated/components/flight.h"
#include "gameplay/simulation/ball/DrawnBounce.h"

namespace Gameplay {

ECSLineRefereeAnimationSystem::ECSLineRefereeAnimationSystem(GameContext& game, GameStateContext& gameState)
    : game(game),
      referees(Needs(game.GetGroup(GameMatcher::ECSLineRefereeVisual))),
      badBalls(game.GetGroup(
          GameMatcher::AllOf(GameMatcher::ECSBall, GameMatcher::ECSFlightState, GameMatcher::ECSWarpedParametricTime)
              .NoneOf(GameMatcher::ECSValidTrajectory, GameMatcher::ECSCloseToLine, GameMatcher::ECSServing))),
      tosses(game.GetGroup(GameMatcher::AllOf(GameMatcher::ECSClock, GameMatcher::ECSThrowAnimation))),
      localPlayers(game.GetGroup(
          GameMatcher::AllOf(GameMatcher::ECSPlayer, GameMatcher::ECSTeam).NoneOf(GameMatcher::ECSRemote))),
      points(gameState.GetGroup(GameStateMatcher::AllOf(GameStateMatcher::ECSGameState, GameStateMatcher::ECSPoint,
                                                        GameStateMatcher::ECSScore, GameStateMatcher::ECSRules)
                                    .NoneOf(GameStateMatcher::ECSScoreIncreaseSkip))) {}

void ECSLineRefereeAnimationSystem::Execute() {
    const LineRefereeVisualController& visual = *(*referees.begin())->eCSLineRefereeVisual().Visual;
    for (const GameEntity* ball : badBalls) {
        if (!CallsOut(*ball)) continue;
        visual.RunOutAnimation(MaskFor(ball->eCSFlightState().Trajectory().BouncePosition(1).x));
        return;
    }
    if (!points.Empty()) {
        visual.RunInAnimation();
    } else if (!tosses.Empty()) {
        visual.RunBeginServeAnimation();
    }
}

bool ECSLineRefereeAnimationSystem::CallsOut(const GameEntity& ball) const {
    if (!BouncesInThisFrame(ball)) return false;
    // A serve that clips the net and lands in the service box is repeated, so the referees don't raise their hands.
    const bool isGoodLet = ball.isECSLandInbounds() && ball.eCSFlightState().IsLet();
    for (const GameEntity* striker : game.GetEntitiesWithECSPlayer(ball.eCSOwner().Id)) {
        if (!striker->hasECSServer() || !isGoodLet) return true;
    }
    return false;
}

int32_t ECSLineRefereeAnimationSystem::MaskFor(float x) const {
    using enum LineRefereeVisualController::LineRefereeMask;
    int32_t mask = LineRefereeLeft | LineRefereeRight;
    for (const GameEntity* player : localPlayers) {
        const Team team = player->eCSTeam().Team;
        const bool left = (team == Team::A && x < 0.0f) || (team == Team::B && x > 0.0f);
        mask = left ? LineRefereeLeft : LineRefereeRight;
    }
    return mask;
}

}  // namespace Gameplay
