/*
 * Converts ball scores and swipe speeds into the score and diameter that the error ring displays.
 * During a swipe and after it, RadialErrorOfSwipe gives an error radius, and
 * GetCurveTimeForValuePrecise searches the score curve backwards for the score that belongs to
 * that radius. While a ball is merely incoming, ShowErrorOfIncomingBall works from the ball's
 * scores alone. That last system stands back as soon as stroke input exists, so that it doesn't
 * overwrite the size that the stroke produced. The systems find rings by player ID, so a player
 * without a ring is skipped.
 */
#include "court/hud/aim/ErrorSizeSystems.h"

#include <cmath>

#include "court/hud/aim/IncomingError.h"
#include "ecs/generated/components/core.h"
#include "ecs/generated/components/court_view.h"
#include "ecs/generated/components/flight.h"
#include "ecs/generated/components/input.h"
#include "ecs/generated/components/movement.h"
#include "gameplay/simulation/aim/PolarErrors.h"
#include "gameplay/simulation/gestures/GestureRecognizerController.h"
#include "gameplay/simulation/tuning/GameConfig.h"

namespace Gameplay {

namespace {

constexpr auto ScoredBalls = GameMatcher::AllOf(GameMatcher::ECSBall, GameMatcher::ECSBallScore, GameMatcher::ECSClock);

// The pending-stroke system reads the owner of each ball, so a ball without one must not get into
// its group.
constexpr auto ScoredOwnedBalls =
    GameMatcher::AllOf(GameMatcher::ECSBall, GameMatcher::ECSBallScore, GameMatcher::ECSClock, GameMatcher::ECSOwner);
// Serves both as the step between sampled scores and as the largest accepted difference in error.
// At 0.005, one point of score takes 200 samples, so a curve that spans 100 points can need about
// 20,000 evaluations per lookup.
constexpr float ScoreAccuracy = 0.005f;

}  // namespace

// Samples the curve from its first key to its last. The curve needs at least one key, and
// `accuracy` must be positive, because the loop would otherwise not advance. For a curve that
// falls evenly from 2 at score 0 to 0 at score 100, a value of 1 first matches near 49.755, which
// rounds to 50.
int32_t GetCurveTimeForValuePrecise(float value, const Platform::AnimationCurve& curve, float accuracy) {
    const float last = curve.Keys().back().time;
    float best = curve.Keys().front().time, smallest = std::numeric_limits<float>::max();
    for (float time = best; time <= last; time += accuracy) {
        const float difference = std::abs(value - curve.Evaluate(time));
        if (difference < accuracy) return Platform::Mathf::RoundToInt(time);
        // Equal differences don't replace the best sample, so the lowest of several equally close
        // scores wins.
        if (difference >= smallest) continue;
        best = time;
        smallest = difference;
    }
    // Reached if no sample was close enough, for example because the value is outside the curve's
    // range. With a curve that falls from 2 at score 0 to 0 at score 100, a value of 3 is closest
    // at the first key and gives 0.
    return Platform::Mathf::RoundToInt(best);
}

ECSLocalPlayerTrajectoryTargetNetAimingVisualSizeSystem::ECSLocalPlayerTrajectoryTargetNetAimingVisualSizeSystem(
    GameContext& game, const GameConfig& config, GestureRecognizerController& gestures)
    : game(game),
      config(config),
      gestures(gestures),
      balls(game.GetGroup(ScoredBalls)),
      aiming(Needs(game.GetGroup(GameMatcher::AllOf(GameMatcher::ECSReceiver, GameMatcher::ECSLocalPlayer)))),
      configurations(game.GetGroup(GameMatcher::ECSRuntimeConfig)) {}

void ECSLocalPlayerTrajectoryTargetNetAimingVisualSizeSystem::Execute() {
    // Without swipe data there is no swipe time to derive a speed from. The ring then keeps what
    // it last showed.
    if (!gestures.InputThrottle.HasData()) return;
    const GameplayParamsAsset& parameters = config.Parameters;
    const float speed =
        config.SwipeTimeParameters.GetSpeedNormalizedWithTimeSwiping(gestures.InputThrottle.GetThrottledSwipeTime());
    for (const GameEntity* ball : balls) {
        const float error = RadialErrorOfSwipe(parameters, static_cast<float>(ball->eCSBallScore().Score), speed);
        // The radius already contains the effect of the swipe's speed. Looking it up in the score
        // curve expresses that effect as a score: if a ball scores 80 but the swipe gives it the
        // radius that belongs to 60, the ring gets 60.
        const int32_t score = GetCurveTimeForValuePrecise(error, parameters.RadialErrorByScoreCurve(), ScoreAccuracy);
        for (const GameEntity* player : aiming) {
            for (GameEntity* ring : game.GetEntitiesWithECSLocalPlayerErrorVisual(player->eCSPlayer().Id)) {
                ring->eCSLocalPlayerErrorVisual().Visual->SetScore(score, FillsError(configurations));
            }
        }
    }
}

ECSLocalPlayerTrajectoryTargetNetStrokingVisualSizeSystem::ECSLocalPlayerTrajectoryTargetNetStrokingVisualSizeSystem(
    GameContext& game, InputContext& input, const GameConfig& config)
    : game(game),
      config(config),
      balls(game.GetGroup(ScoredOwnedBalls)),
      savedStrokes(game.GetGroup(GameMatcher::ECSSavedStrokeInput)),
      configurations(game.GetGroup(GameMatcher::ECSRuntimeConfig)),
      strokes(input.GetGroup(InputMatcher::ECSStrokeInput)) {}

// Handles fresh strokes first and saved ones second. If a player has both, the values from the
// saved stroke remain on the ring. Strokes of players who have no local error ring change nothing,
// because SetVisualSize finds no ring for them.
void ECSLocalPlayerTrajectoryTargetNetStrokingVisualSizeSystem::Execute() {
    for (const InputEntity* entity : strokes) {
        const ECSStrokeInputComponent& stroke = entity->eCSStrokeInput();
        SetVisualSize(stroke.OwnerId, stroke.SwipeNormalizedSpeed);
    }
    for (const GameEntity* entity : savedStrokes) {
        const ECSSavedStrokeInputComponent& stroke = entity->eCSSavedStrokeInput();
        SetVisualSize(stroke.PlayerId, stroke.SwipeNormalizedSpeed);
    }
}

void ECSLocalPlayerTrajectoryTargetNetStrokingVisualSizeSystem::SetVisualSize(int32_t playerId,
                                                                              float normalizedSpeed) const {
    const GameplayParamsAsset& parameters = config.Parameters;
    // Gives the radius for a score at this stroke's speed. Sharing the speed between both calls
    // below makes the two ring sizes differ only by the ball's score.
    const auto error = [&](int32_t score) {
        return RadialErrorOfSwipe(parameters, static_cast<float>(score), normalizedSpeed);
    };
    for (const GameEntity* ball : balls) {
        const ECSBallScoreComponent& scores = ball->eCSBallScore();
        const float inner = error(scores.Score);
        const int32_t score = GetCurveTimeForValuePrecise(inner, parameters.RadialErrorByScoreCurve(), ScoreAccuracy);
        for (const GameEntity* player : game.GetEntitiesWithECSPlayer(playerId)) {
            for (GameEntity* ring : game.GetEntitiesWithECSLocalPlayerErrorVisual(playerId)) {
                RandomPolarNetVisualController& visual = *ring->eCSLocalPlayerErrorVisual().Visual;
                // The ring takes diameters, hence the doubling: an error radius of 0.8 becomes a
                // size of 1.6. The first size comes from the original score and the second from
                // the current one.
                visual.SetInnerRingSizeOnAim(2.0f * error(scores.ScoreOriginal), 2.0f * inner, player->hasECSServing(),
                                             score, scores.ScoreOriginal);
                visual.SetScore(scores.Score, FillsError(configurations));
            }
        }
    }
}

ECSLocalPlayerTrajectoryTargetNetPendingStrokeVisualSizeSystem::
    ECSLocalPlayerTrajectoryTargetNetPendingStrokeVisualSizeSystem(GameContext& game, InputContext& input,
                                                                   const GameConfig& config)
    : game(game),
      config(config),
      balls(game.GetGroup(ScoredOwnedBalls)),
      waiting(game.GetGroup(GameMatcher::AllOf(GameMatcher::ECSPlayer, GameMatcher::ECSStrokeContact)
                                .AnyOf(GameMatcher::ECSReceiver, GameMatcher::ECSServing)
                                .NoneOf(GameMatcher::ECSAim, GameMatcher::ECSStroker, GameMatcher::ECSStroked,
                                        GameMatcher::ECSStroking))),
      savedStrokes(game.GetGroup(GameMatcher::ECSSavedStrokeInput)),
      configurations(game.GetGroup(GameMatcher::ECSRuntimeConfig)),
      strokes(input.GetGroup(InputMatcher::ECSStrokeInput)) {}

void ECSLocalPlayerTrajectoryTargetNetPendingStrokeVisualSizeSystem::Execute() {
    // Stroke input from any player stops the update for everyone. The rings then keep the size
    // that the stroking system gives them.
    if (!savedStrokes.Empty() || !strokes.Empty()) return;
    for (const GameEntity* ball : balls) {
        for (const GameEntity* player : waiting) {
            const int32_t id = player->eCSPlayer().Id;
            // A player doesn't have to return a ball that they own, so its score says nothing
            // about their next stroke.
            if (id == ball->eCSOwner().Id) continue;
            for (GameEntity* ring : game.GetEntitiesWithECSLocalPlayerErrorVisual(id)) {
                const ECSLocalPlayerErrorVisualComponent& visual = ring->eCSLocalPlayerErrorVisual();
                ShowErrorOfIncomingBall(*visual.Visual, config.Parameters, ball->eCSBallScore(),
                                        player->hasECSScoreBuff(), FillsError(configurations));
                visual.Visual->SetShowScoreCircle(visual.ShowScore);
            }
        }
    }
}

}  // namespace Gameplay
