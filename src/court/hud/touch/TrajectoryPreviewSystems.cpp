/*
 * Keeps the preview of the ball's path in step with the swipe. One system copies the swipe's
 * colour, made paler, to the preview. The other looks at each local player in every run: with a
 * stroke input it computes the coming flight from the player's aim and the ball's contact point,
 * and without one it may hide the preview. Expired previews are hidden at the end of each run,
 * whatever was drawn before.
 */
#include "court/hud/touch/TrajectoryPreviewSystems.h"

#include "court/hud/touch/ReduceColorSaturation.h"
#include "court/presentation/aim/ITrajectoryVisualController.h"
#include "court/presentation/touch/ISwipeTrail.h"
#include "ecs/generated/components/core.h"
#include "ecs/generated/components/court_view.h"
#include "ecs/generated/components/flight.h"
#include "ecs/generated/components/input.h"
#include "ecs/generated/components/rules.h"
#include "gameplay/simulation/court/ECSRules.h"
#include "gameplay/simulation/tuning/GameConfig.h"

namespace Gameplay {

ECSSwipeColorToTrajectorySystem::ECSSwipeColorToTrajectorySystem(GameContext& game)
    : visible(Needs(game.GetGroup(GameMatcher::AllOf(GameMatcher::ECSSwipeVisual, GameMatcher::ECSTrajectoryVisual,
                                                     GameMatcher::ECSVisible)))) {}

void ECSSwipeColorToTrajectorySystem::Execute() {
    for (const GameEntity* swipe : visible) {
        swipe->eCSTrajectoryVisual().Visual->SetColor(
            ReduceColorSaturation(swipe->eCSSwipeVisual().ColorTrail->GetCurrentColor()));
    }
}

// The group endedVisible leaves out entities with a timer. Once ECSTouchFeedbackVisibilitySystem
// has started its hiding delay, the preview is therefore no longer recomputed, although it can
// still be hidden.
ECSTrajectoryDrawSystem::ECSTrajectoryDrawSystem(GameContext& game, InputContext& input, GameStateContext& gameState,
                                                 const GameConfig& config)
    : game(game),
      input(input),
      config(config),
      endedVisible(game.GetGroup(
          GameMatcher::AllOf(GameMatcher::ECSTrajectoryVisual, GameMatcher::ECSOwner, GameMatcher::ECSVisible)
              .NoneOf(GameMatcher::ECSFixedTimer))),
      visuals(Needs(game.GetGroup(GameMatcher::ECSTrajectoryVisual))),
      expired(game.GetGroup(
          GameMatcher::AllOf(GameMatcher::ECSTrajectoryVisual, GameMatcher::ECSOwner, GameMatcher::ECSExpired))),
      balls(game.GetGroup(
          GameMatcher::AllOf(GameMatcher::ECSBall, GameMatcher::ECSStrokeContact, GameMatcher::ECSFlightState))),
      localPlayers(game.GetGroup(GameMatcher::AllOf(GameMatcher::ECSLocal, GameMatcher::ECSPlayer))),
      courts(gameState.GetGroup(GameStateMatcher::ECSRules)) {}

// The order matters: hiding comes second, so an expired preview can't stay on the screen because
// it was redrawn in the same run.
void ECSTrajectoryDrawSystem::Execute() {
    for (const GameEntity* player : localPlayers) UpdateSwipeOnSavedInputOnly(*player);
    for (const GameEntity* swipe : expired) swipe->eCSTrajectoryVisual().Visual->Hide();
}

// A stroke counts from the moment its input arrives in the input context, and also while it is
// saved in the game context. Checking only one of them would miss the other phase.
bool ECSTrajectoryDrawSystem::HasSavedOrActualStrokeInput(int32_t playerId) const {
    return !input.GetEntitiesWithECSStrokeInput(playerId).Empty() ||
           !game.GetEntitiesWithECSSavedStrokeInput(playerId).Empty();
}

// Without a stroke input, an aim causes all previews to be hidden, whoever owns them. If there is
// no aim either, the previews stay as they are, and only expiry hides them.
void ECSTrajectoryDrawSystem::UpdateSwipeOnSavedInputOnly(const GameEntity& player) const {
    if (!HasSavedOrActualStrokeInput(player.eCSPlayer().Id)) {
        if (!player.hasECSAim()) return;
        for (const GameEntity* swipe : visuals) swipe->eCSTrajectoryVisual().Visual->Hide();
        return;
    }
    for (const GameStateEntity* court : courts) {
        for (const GameEntity* swipe : endedVisible) SetupSwipe(*swipe, *court);
    }
}

void ECSTrajectoryDrawSystem::SetupSwipe(const GameEntity& swipe, const GameStateEntity& court) const {
    constexpr float ShortestFlight = 0.01f, SamplesPerSecond = 30.0f;
    ITrajectoryVisualController& visual = *swipe.eCSTrajectoryVisual().Visual;
    // Exactly one player entity must have the owner's ID, because the result is dereferenced
    // without a check.
    const GameEntity& player = *game.GetEntitiesWithECSPlayer(swipe.eCSOwner().Id).SingleEntity();
    for (const GameEntity* ball : balls) {
        // A path needs an aim and a flight time that isn't close to zero, because the required
        // speed grows as the time shrinks: 15 metres in 0.01 seconds would take about 1500 metres
        // per second. A player who is already stroking gets no preview either.
        if (!player.hasECSAim() || player.eCSAim().TimeToLand <= ShortestFlight || player.hasECSStroking()) {
            visual.Hide();
            continue;
        }
        const ECSAimComponent& aim = player.eCSAim();
        const ECSFlightStateComponent& incoming = ball->eCSFlightState();
        const ECSRules& rules = *court.eCSRules().Rules;
        // The path starts where the racket is to meet the ball, not where the ball is now. The
        // velocity is then derived from the target and the time to land, so the preview ends at
        // the aim's target.
        const Platform::Vector3 start = ball->eCSStrokeContact().StrokePoint;
        const Platform::Vector3 velocity =
            TrajectoryMath::GetWorldSpaceInitialVelocity(incoming.Constants, start, aim.TargetPosition, aim.TimeToLand);
        // The new flight reuses the constants and the restitution of the incoming one. The height
        // of the net depends on the start and the direction of the aim.
        const NewTennisBallTrajectory flight(rules.GetNetHeight(aim.AimDirection, start), start, velocity,
                                             incoming.Restitution, {ball->eCSBall().RadiusInFlight, 1.0f},
                                             {config.Parameters.LetRestitution(), config.Parameters.LetFriction()},
                                             incoming.Constants, rules.GetVisibleNetBounds());
        visual.SetVisual(BallTrajectoryPreview(SamplesPerSecond, flight), aim.TimeToLand);
    }
}

}  // namespace Gameplay
