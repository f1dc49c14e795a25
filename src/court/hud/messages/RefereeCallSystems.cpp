#include "court/hud/messages/RefereeCallSystems.h"

#include "court/hud/messages/IUIRefereeMessageView.h"
#include "court/presentation/referees/LineRefereeVisualController.h"
#include "ecs/generated/components/core.h"
#include "ecs/generated/components/court_view.h"
#include "ecs/generated/components/flight.h"
#include "ecs/generated/components/hud.h"
#include "ecs/generated/components/rules.h"
#include "gameplay/simulation/tuning/GameConfig.h"

namespace Gameplay {

ECSRefereeMessageSystem::ECSRefereeMessageSystem(GameContext& game, GameStateContext& gameState)
    : game(game),
      matches(gameState.GetGroup(
          GameStateMatcher::AllOf(GameStateMatcher::ECSLocalGameState).NoneOf(GameStateMatcher::ECSEndGame))),
      views(game.GetGroup(GameMatcher::ECSRefereeMessageViewVisual)),
      balls(game.GetGroup(
          GameMatcher::AllOf(GameMatcher::ECSBall, GameMatcher::ECSFlightState, GameMatcher::ECSWarpedParametricTime)
              .NoneOf(GameMatcher::ECSCloseToLine, GameMatcher::ECSStrokeContact))) {}

void ECSRefereeMessageSystem::Execute() {
    if (matches.Empty()) return;
    for (const GameEntity* view : views) {
        for (const GameEntity* ball : balls) Call(*view, *ball);
    }
}

void ECSRefereeMessageSystem::Call(const GameEntity& view, const GameEntity& ball) const {
    const NewTennisBallTrajectory& flight = ball.eCSFlightState().Trajectory();
    const ECSWarpedParametricTimeComponent& seen = ball.eCSWarpedParametricTime();
    const float bounce = flight.TimeTillNthBounce(1);
    if (seen.LastFrameParametricTime > bounce || bounce >= seen.ParametricTime) return;

    IUIRefereeMessageView& umpire = *view.eCSRefereeMessageViewVisual().refereeMessageView;
    const bool isServe = game.GetEntitiesWithECSPlayer(ball.eCSOwner().Id).SingleEntity()->hasECSServer();
    if (isServe && ball.isECSLandInbounds() && flight.IsLet()) {
        umpire.PlayLetAnimation();
    } else if (ball.isECSValidTrajectory()) {
        // This branch is empty, because there is no call while the rally continues.
    } else if (isServe) {
        umpire.PlayFaultAnimation();
    } else if (flight.IsNet() && !flight.CrossNet()) {
        umpire.PlayNetAnimation();
    } else {
        umpire.PlayOutAnimation();
    }
}

ECSRefereeOfficialReviewMessageSystem::ECSRefereeOfficialReviewMessageSystem(const GameConfig& config,
                                                                             GameContext& game,
                                                                             GameStateContext& gameState)
    : config(config),
      // Use the match server's game state, because the local game state has no timer for the review.
      reviews(gameState.GetGroup(GameStateMatcher::AllOf(GameStateMatcher::ECSGameState,
                                                         GameStateMatcher::ECSOfficialReview,
                                                         GameStateMatcher::ECSFixedTimer)
                                     .NoneOf(GameStateMatcher::ECSPaused))),
      views(game.GetGroup(GameMatcher::ECSRefereeMessageViewVisual)),
      lineReferees(game.GetGroup(GameMatcher::ECSLineRefereeVisual)),
      balls(game.GetGroup(GameMatcher::ECSBall)) {}

void ECSRefereeOfficialReviewMessageSystem::Execute() {
    const int32_t lastQuarter = (config.IntermissionParameters.OfficialReviewTicks + 3) / 4;
    for (const GameStateEntity* review : reviews) {
        if (review->eCSFixedTimer().Ticks != lastQuarter) continue;
        for (const GameEntity* ball : balls) {
            if (ball->isECSValidTrajectory()) {
                CallIn();
            } else {
                CallOut();
            }
        }
    }
}

void ECSRefereeOfficialReviewMessageSystem::CallIn() const {
    for (const GameEntity* view : views) {
        view->eCSRefereeMessageViewVisual().refereeMessageView->PlayInAnimation();
        for (const GameEntity* referees : lineReferees) referees->eCSLineRefereeVisual().Visual->RunInAnimation();
    }
}

void ECSRefereeOfficialReviewMessageSystem::CallOut() const {
    constexpr int Both = LineRefereeVisualController::LineRefereeLeft | LineRefereeVisualController::LineRefereeRight;
    for (const GameEntity* view : views) {
        view->eCSRefereeMessageViewVisual().refereeMessageView->PlayOutAnimation();
        for (const GameEntity* referees : lineReferees) referees->eCSLineRefereeVisual().Visual->RunOutAnimation(Both);
    }
}

}  // namespace Gameplay
