/*
 * Switches each gameplay camera between tracking a ball and relaxing back from it. A stroke starts
 * the tracking; leaving the court or an intermission starts the relaxing, which a timer on the
 * camera entity measures. `RelaxingTracking` remembers the current phase, so that relaxing starts
 * only once for each stroke.
 */
#include "court/presentation/cameras/systems/ECSCameraFrameBallSystem.h"

#include "court/presentation/ball/BallVisualController.h"
#include "court/presentation/cameras/ICamera.h"
#include "ecs/generated/components/core.h"
#include "ecs/generated/components/court_view.h"
#include "ecs/generated/components/flight.h"
#include "ecs/generated/components/rules.h"
#include "platform/scene/SceneObject.h"

namespace Gameplay {

ECSCameraFrameBallSystem::ECSCameraFrameBallSystem(GameContext& game, GameStateContext& gameState)
    : game(game),
      cameras(game.GetGroup(GameMatcher::ECSGameplayCamera)),
      balls(game.GetGroup(
          GameMatcher::AllOf(GameMatcher::ECSBall, GameMatcher::ECSBallVisual, GameMatcher::ECSWarpedParametricTime))),
      courts(gameState.GetGroup(GameStateMatcher::ECSCourtProperties)),
      shownIntermissions(gameState.GetGroup(
          GameStateMatcher::AllOf(GameStateMatcher::ECSLocalGameState, GameStateMatcher::ECSIntermission))),
      struck(game.GetGroup(GameMatcher::ECSStrokeCollision), Ecs::GroupEvent::Added) {}

void ECSCameraFrameBallSystem::Execute() {
    for (const GameEntity* ball : balls) {
        for (GameEntity* camera : cameras) Frame(*camera, *ball);
    }
    // Must come after both loops, so that each camera sees the same strokes. Without it, an old
    // stroke would restart the tracking in every run.
    struck.Clear();
}

void ECSCameraFrameBallSystem::Frame(GameEntity& entity, const GameEntity& ball) const {
    constexpr float SecondsToRelax = 0.5f;
    ECSGameplayCameraComponent& camera = entity.eCSGameplayCamera();
    if (WasStruck(ball)) {
        camera.Interface->StartTracking(ball.eCSBallVisual().Visual->Object());
        camera.RelaxingTracking = false;
    } else if (!camera.RelaxingTracking && (HasLeftCourt(ball) || !shownIntermissions.Empty())) {
        camera.RelaxingTracking = true;
        camera.Interface->StartRelaxing();
        const float step = game.eCSTimeScale().unscaledFixedDeltaTime();
        entity.ReplaceECSTimer(SecondsToRelax);
        // Stores the duration in steps as well as in seconds. With a step of 0.02 seconds, this is
        // 0.5 / 0.02 = 25 steps.
        entity.ReplaceECSTimerDuration(Platform::Mathf::RoundToInt(SecondsToRelax / step), SecondsToRelax);
    }
    if (entity.hasECSTimer() && entity.hasECSTimerDuration()) {
        const float duration = entity.eCSTimerDuration().Time;
        // Converts the remaining time to progress from 0 to 1. With 0.2 seconds left, this is (0.5
        // - 0.2) / 0.5 = 0.6.
        camera.Interface->SetRelaxingNormalizedTime((duration - entity.eCSTimer().Time) / duration);
    }
    // Reached after the progress is set, so the last value is still passed on before the timer is
    // removed.
    if (!entity.isECSExpired()) return;
    if (entity.hasECSTimerDuration()) entity.RemoveECSTimerDuration();
    if (entity.hasECSTimer()) entity.RemoveECSTimer();
    entity.setECSExpired(false);
}

bool ECSCameraFrameBallSystem::WasStruck(const GameEntity& ball) const {
    for (size_t i = 0; i < struck.Size(); ++i) {
        if (struck[i] == &ball) return true;
    }
    return false;
}

// Compares the ball's places at the last and the current parametric time, so this is true only
// when the ball crosses the limit, not while it stays outside. Height is ignored, and a ball
// without a flight state never counts as leaving.
bool ECSCameraFrameBallSystem::HasLeftCourt(const GameEntity& ball) const {
    if (!ball.hasECSFlightState()) return false;
    const auto& flight = ball.eCSFlightState().Trajectory();
    const ECSWarpedParametricTimeComponent& time = ball.eCSWarpedParametricTime();
    for (const GameStateEntity* court : courts) {
        const auto isInside = [&](float when) {
            const Platform::Vector3 place = flight.PositionAtTime(when);
            return court->eCSCourtProperties().CourtLimit.Contains({place.x, place.z});
        };
        if (isInside(time.LastFrameParametricTime) && !isInside(time.ParametricTime)) return true;
    }
    return false;
}

}  // namespace Gameplay
