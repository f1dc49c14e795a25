/*
 * Saves strokes when a swipe ends and removes those that no longer apply. An ended touch can start
 * a swing without a ball, which is derived from the swipe, and can save a real stroke, which is
 * taken from the ECSStrokeInfo that the player has at that moment. A stroke timeout leads only to
 * the saved stroke. The cleanup finds saved strokes by player id, and ECSStrokeInputCreatorSystem
 * later turns the remaining ones into inputs.
 */
#include "gameplay/simulation/inputs/SavedStrokeSystems.h"

#include "ecs/generated/components/core.h"
#include "ecs/generated/components/court_view.h"
#include "ecs/generated/components/flight.h"
#include "ecs/generated/components/input.h"
#include "ecs/generated/components/movement.h"
#include "gameplay/simulation/strokes/StrokeUtil.h"
#include "gameplay/simulation/tuning/GameConfig.h"

namespace Gameplay {

namespace {

// Returns true if the player is running to their left. If they swing without a ball, the animation then shows a
// backhand instead of a forehand.
bool IsFakeBackhand(const GameEntity& player) {
    if (!player.hasECSMovement()) return false;
    const ECSMovementComponent& run = player.eCSMovement();
    // Left is the opposite x direction on the other half of the court. At z = -10, a run from x =
    // 0 to x = -3 gives -3 * -1 = 3 and counts as left; at z = 10, the same run gives -3 and
    // doesn't.
    const float side = run.ParametricInitialPosition.z < 0.0f ? -1.0f : 1.0f;
    // A run without sideways movement gives 0 and so leads to a forehand, as for a player without
    // ECSMovement.
    return (run.TargetPosition.x - run.ParametricInitialPosition.x) * side > 0.0f;
}

}  // namespace

ECSStrokeScheduleSystems::ECSStrokeScheduleSystems(const GameConfig& config, Contexts& contexts)
    : Feature("Stroke Schedule Systems") {
    // Cleanup is added ahead of creation. If it ran afterwards, it would delete a stroke just
    // saved for a player who still has ECSAim.
    Add<ECSSavedStrokeInputCleanupSystem>(contexts.game());
    Add<ECSCreateSavedStrokeInputSystem>(config, contexts.game(), contexts.input());
}

ECSSavedStrokeInputCleanupSystem::ECSSavedStrokeInputCleanupSystem(GameContext& game)
    : game(game),
      aiming(game.GetGroup(GameMatcher::AllOf(GameMatcher::ECSPlayer, GameMatcher::ECSAim))),
      notStriking(game.GetGroup(
          GameMatcher::AllOf(GameMatcher::ECSPlayer).NoneOf(GameMatcher::ECSServing, GameMatcher::ECSReceiver))) {}

void ECSSavedStrokeInputCleanupSystem::Execute() {
    for (const GameEntity* player : aiming) DestroyStrokesOf(*player);
    for (const GameEntity* player : notStriking) DestroyStrokesOf(*player);
}

void ECSSavedStrokeInputCleanupSystem::DestroyStrokesOf(const GameEntity& player) {
    for (GameEntity* stroke : game.GetEntitiesWithECSSavedStrokeInput(player.eCSPlayer().Id)) {
        // Strokes marked ECSDestroyWhenExpired are left alone here, even if the player starts to
        // aim again.
        if (!stroke->isECSDestroyWhenExpired()) stroke->Destroy();
    }
}

ECSCreateSavedStrokeInputSystem::ECSCreateSavedStrokeInputSystem(const GameConfig& config, GameContext& game,
                                                                 InputContext& input)
    : config(config),
      game(game),
      endedTouches(input.GetGroup(InputMatcher::ECSTouchEnded)),
      tooLate(game.GetGroup(GameMatcher::ECSStrokeInputTimeout)),
      swipes(game.GetGroup(GameMatcher::ECSSwipe)),
      idlePlayers(
          game.GetGroup(GameMatcher::AllOf(GameMatcher::ECSClock, GameMatcher::ECSPlayer, GameMatcher::ECSLocalPlayer,
                                           GameMatcher::ECSGaussianDistribution, GameMatcher::ECSRandomPolarInputType)
                            .NoneOf(GameMatcher::ECSServer, GameMatcher::ECSAim))),
      balls(game.GetGroup(GameMatcher::AllOf(GameMatcher::ECSBall, GameMatcher::ECSBallScore))),
      strikers(game.GetGroup(GameMatcher::AllOf(GameMatcher::ECSClock, GameMatcher::ECSPlayer,
                                                GameMatcher::ECSStrokeInfo, GameMatcher::ECSStrokeContact)
                                 .NoneOf(GameMatcher::ECSStroker))) {}

void ECSCreateSavedStrokeInputSystem::Execute() {
    if (!endedTouches.Empty()) {
        for (const GameEntity* swipe : swipes) SwingAtNothing(swipe->eCSSwipe().Buffer);
    }
    if (!endedTouches.Empty() || !tooLate.Empty()) SaveStrokes();
}

void ECSCreateSavedStrokeInputSystem::SwingAtNothing(const ECSSwipeBuffer& swipe) {
    const float speed = config.SwipeTimeParameters.GetSpeedNormalizedWithTimeSwiping(swipe.GetSwipeTime());
    for (const GameEntity* player : idlePlayers) {
        const int32_t id = player->eCSPlayer().Id;
        // While a player's swing entity exists, further swipes don't add a second one.
        if (!game.GetEntitiesWithECSFakeStrokeAnimation(id).Empty()) continue;
        const StrokeType hand = IsFakeBackhand(*player) ? StrokeType::Backhand : StrokeType::Forehand;
        // Only the hand is chosen here, and the strength is added below from the speed of the
        // swipe. The other flags are the same for every swing of this kind.
        const StrokeType type = hand | StrokeType::Ground | StrokeType::Optimal | StrokeType::Medium;
        game.CreateEntity()->AddECSFakeStrokeAnimation(id, StrokeUtil::AddStrokeTypeStrenght(type, speed),
                                                       player->eCSClock().Tick);
    }
}

// Saves one stroke for each pair of ball and striker: one ball and two strikers give two strokes,
// and without a ball nothing is saved.
void ECSCreateSavedStrokeInputSystem::SaveStrokes() {
    for (const GameEntity* ball : balls) {
        for (const GameEntity* player : strikers) {
            const ECSStrokeInfoComponent& info = player->eCSStrokeInfo();
            game.CreateEntity()->AddECSSavedStrokeInput(player->eCSPlayer().Id, ball->eCSBall().Id, info.StrokeVelocity,
                                                        info.TargetPosition, info.AimDirection, info.NormalizedSpeed,
                                                        info.SwipeLength, info.SwipeSpeed);
        }
    }
}

}  // namespace Gameplay
