#include "gameplay/simulation/bullseye/BullseyeResultSystems.h"

#include <algorithm>
#include <limits>

#include "ecs/generated/components/bullseye.h"
#include "ecs/generated/components/core.h"
#include "ecs/generated/components/flight.h"
#include "ecs/generated/components/rules.h"
#include "gameplay/simulation/bullseye/BullseyeMatchSetupController.h"
#include "gameplay/simulation/court/ECSRules.h"
#include "platform/math/Mathf.h"

namespace Gameplay {

using Platform::Rect;
using Platform::Vector2;

namespace {

// A ball that lands at most this many metres outside a ring still counts as a hit.
constexpr float Tolerance = 0.1f;
constexpr float SecondsWithoutStroke = 0.5f;

// Returns true if the point is inside the court or on its lines.
bool IsInCourt(const Rect& court, Vector2 point) {
    return point.x >= court.XMin() && point.x <= court.XMax() && point.y >= court.YMin() && point.y <= court.YMax();
}

// Returns the ring that a ball hits at this distance from the target's centre. If the target has no ring of a type, its
// radius is 0. Because of the tolerance, the centre of every target still counts as ring A.
HitTargetType RingAt(float distance, const ECSBullseyeTargetComponent& target) {
    if (distance <= target.RadiusA + Tolerance) return HitTargetType::TargetA;
    if (distance <= target.RadiusB + Tolerance) return HitTargetType::TargetB;
    if (distance <= target.RadiusC + Tolerance) return HitTargetType::TargetC;
    return HitTargetType::NoHit;
}

int32_t ScoreOf(HitTargetType ring, const BullseyeMatchSetupController& setup) {
    switch (ring) {
        case HitTargetType::TargetA: return setup.ScoreA();
        case HitTargetType::TargetB: return setup.ScoreB();
        case HitTargetType::TargetC: return setup.ScoreC();
        default: return 0;
    }
}

// Returns how many seconds pass until the ball lands. Slow motion makes this time longer.
float TimeToLand(const GameEntity& ball, float bounce, float timeScale) {
    return (bounce - ball.eCSBall().ParametricTime) / (ball.eCSFlightState().Constants.Power * timeScale);
}

}  // namespace

ECSBullseyeBallHitResultSystem::ECSBullseyeBallHitResultSystem(GameContext& game, GameStateContext& gameState)
    : game(game),
      matches(gameState.GetGroup(
          GameStateMatcher::AllOf(GameStateMatcher::ECSRules, GameStateMatcher::ECSBullseyeBallsLeft,
                                  GameStateMatcher::ECSBullseyeMatchSetup, GameStateMatcher::ECSClock))),
      struckBalls(game.GetGroup(GameMatcher::AllOf(GameMatcher::ECSBall, GameMatcher::ECSInGame,
                                                   GameMatcher::ECSFlightState, GameMatcher::ECSStrokeCollision))),
      targets(game.GetGroup(GameMatcher::AllOf(GameMatcher::ECSInGame, GameMatcher::ECSBullseyeTarget,
                                               GameMatcher::ECSBullseyeTargetPosition,
                                               GameMatcher::ECSBullseyeTargetAnim))) {}

void ECSBullseyeBallHitResultSystem::Execute() {
    const GameStateEntity* match = matches.GetSingleEntity();
    const GameEntity* ball = struckBalls.GetSingleEntity();
    if (!match || !ball || targets.Empty()) return;

    --match->eCSBullseyeBallsLeft().BallsLeft;
    const NewTennisBallTrajectory& flight = ball->eCSFlightState().Trajectory();
    const float bounce = flight.TimeTillNthBounce(1);
    const Platform::Vector3 landing = flight.PositionAtTime(bounce);
    const ECSBullseyeHitResultComponent result = Judge({landing.x, landing.z}, *match);

    const ECSTimeScaleComponent& timeScale = game.eCSTimeScale();
    const float step = timeScale.unscaledFixedDeltaTime();
    const float time = step * static_cast<float>(match->eCSClock().Tick) + TimeToLand(*ball, bounce, timeScale.Factor);
    game.CreateEntity()->AddECSBullseyeHitResult(Platform::Mathf::CeilToInt(time / step), result.ResType,
                                                 result.TargetType, result.Score, result.MissDistance, result.Pos);
    game.CreateEntity()->AddECSBullseyeHitResultFeedback(time, result.ResType, result.TargetType, result.Score,
                                                         result.MissDistance, result.Pos);
}

ECSBullseyeHitResultComponent ECSBullseyeBallHitResultSystem::Judge(Vector2 landing,
                                                                    const GameStateEntity& match) const {
    ECSBullseyeHitResultComponent result;
    result.Pos = landing;
    const bool isIn = IsInCourt(match.eCSRules().Rules->TennisCourtProperties().SinglesCourtRect(), landing);
    float nearest = std::numeric_limits<float>::max();
    for (const GameEntity* entity : targets) {
        if (entity->eCSBullseyeTargetPosition().IsZero()) continue;  // this turn doesn't use the target
        const ECSBullseyeTargetComponent& target = entity->eCSBullseyeTarget();
        const float distance = Distance(landing, TargetPositionAtTime(0.0f, entity->eCSBullseyeTargetAnim()));
        if (distance < nearest) {
            nearest = distance;
            result.MissDistance = std::max(0.0f, distance - std::max({target.RadiusA, target.RadiusB, target.RadiusC}));
        }
        if (isIn && result.TargetType == HitTargetType::NoHit) result.TargetType = RingAt(distance, target);
    }
    result.Score = ScoreOf(result.TargetType, *match.eCSBullseyeMatchSetup().Setup);
    result.ResType = result.Score != 0 ? HitResulType::Hit : HitResulType::Miss;
    if (result.ResType == HitResulType::Hit) result.MissDistance = 0.0f;
    return result;
}

Vector2 ECSBullseyeBallHitResultSystem::TargetPositionAtTime(float, const ECSBullseyeTargetAnimComponent& anim) {
    return anim.KeyPos.front();
}

ECSBullseyeNoStrokeHitResultSystem::ECSBullseyeNoStrokeHitResultSystem(GameContext& game, GameStateContext& gameState,
                                                                       InputContext& input)
    : game(game),
      matches(gameState.GetGroup(
          GameStateMatcher::AllOf(GameStateMatcher::ECSBullseyeMatchSetup, GameStateMatcher::ECSBullseyeBallsLeft,
                                  GameStateMatcher::ECSClock, GameStateMatcher::ECSNonFixedClock))),
      noStrokes(input.GetGroup(InputMatcher::ECSNoStrokeInput)) {}

void ECSBullseyeNoStrokeHitResultSystem::Execute() {
    const GameStateEntity* match = matches.GetSingleEntity();
    if (!match || noStrokes.Empty()) return;
    --match->eCSBullseyeBallsLeft().BallsLeft;
    const int32_t pause =
        Platform::Mathf::CeilToInt(SecondsWithoutStroke / game.eCSTimeScale().unscaledFixedDeltaTime());
    game.CreateEntity()->AddECSBullseyeHitResult({.Tick = match->eCSClock().Tick + pause,
                                                  .ResType = HitResulType::NoStroke,
                                                  .TargetType = HitTargetType::TargetC});
}

}  // namespace Gameplay
