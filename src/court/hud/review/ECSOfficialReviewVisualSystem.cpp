#include "court/hud/review/ECSOfficialReviewVisualSystem.h"

#include "court/hud/messages/IUIOfficialReviewCameraView.h"
#include "court/presentation/ball/marks/DrawnMark.h"
#include "ecs/generated/components/core.h"
#include "ecs/generated/components/court_view.h"
#include "ecs/generated/components/flight.h"
#include "ecs/generated/components/hud.h"

namespace Gameplay {

ECSOfficialReviewVisualSystem::ECSOfficialReviewVisualSystem(GameContext& game, GameStateContext& gameState)
    : players(game.GetGroup(
          GameMatcher::AllOf(GameMatcher::ECSPlayer, GameMatcher::ECSPosition, GameMatcher::ECSCameraAnchor))),
      balls(game.GetGroup(GameMatcher::AllOf(GameMatcher::ECSBall, GameMatcher::ECSFlightState))),
      reviews(gameState.GetGroup(GameStateMatcher::ECSOfficialReview)),
      visibleViews(game.GetGroup(GameMatcher::AllOf(GameMatcher::ECSOfficialReviewVisual, GameMatcher::ECSVisible))),
      hiddenViews(
          game.GetGroup(GameMatcher::AllOf(GameMatcher::ECSOfficialReviewVisual).NoneOf(GameMatcher::ECSVisible))) {}

void ECSOfficialReviewVisualSystem::Execute() {
    if (reviews.Empty()) return Hide();
    for (const GameEntity* ball : balls) {
        for (const GameEntity* player : players) Show(*ball, *player);
    }
}

void ECSOfficialReviewVisualSystem::Show(const GameEntity& ball, const GameEntity& player) {
    const Platform::Vector3 towardsNet{0.0f, 0.0f, -player.eCSPosition().Position.z};
    for (GameEntity* view : hiddenViews) {
        view->setECSVisible(true);
        view->eCSOfficialReviewVisual().View->Show(DrawnMark(ball.eCSFlightState().Trajectory()),
                                                   towardsNet.Normalized());
    }
}

void ECSOfficialReviewVisualSystem::Hide() {
    for (GameEntity* view : visibleViews) {
        view->setECSVisible(false);
        view->eCSOfficialReviewVisual().View->Hide();
    }
}

}  // namespace Gameplay
