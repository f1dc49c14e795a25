#include "server/bots/ECSBotPreStrokeInputSystem.h"

#include "flight/OfficialReviewUtil.h"
#include "flight/TrajectoryPlanner.h"
#include "gameplay/simulation/aim/PolarErrors.h"
#include "gameplay/simulation/ball/BallLanding.h"
#include "gameplay/simulation/ball/FlightConstants.h"
#include "gameplay/simulation/strokes/StrokeUtil.h"

namespace Gameplay {

namespace {

constexpr float PlanningSpeed = 50.0f;         // in m/s
constexpr float NearNet = 1.5f;                // in meters
constexpr float ShortestFlightNearNet = 1.7f;  // in seconds; the minimum for targets near the net
constexpr float SwipeLength = 1000.0f;
constexpr float SwipeSpeed = 0.05f;

// Returns true if the ball has just reached the point where it can be struck.
bool IsAtContact(const GameEntity& ball, const TimeoutEntity& flight) {
    const int32_t flown = flight.eCSFlightTimeout().TicksDuration - flight.eCSFixedTimer().Ticks;
    return flown == ball.eCSStrokeContact().TicksFromInitialPosition;
}

}  // namespace

ECSBotPreStrokeInputSystem::ECSBotPreStrokeInputSystem(const BotWorld& world)
    : world(world),
      bots(Needs(world.contexts.game().GetGroup(GameMatcher::AllOf(GameMatcher::ECSBot, GameMatcher::ECSClock,
                                                                   GameMatcher::ECSGameplayAttributes,
                                                                   GameMatcher::ECSTeam, GameMatcher::ECSStrokeContact)
                                                    .AnyOf(GameMatcher::ECSReceiver, GameMatcher::ECSServing)
                                                    .NoneOf(GameMatcher::ECSStroking)))),
      opponents(world.contexts.game().GetGroup(GameMatcher::AllOf(GameMatcher::ECSPlayer).NoneOf(GameMatcher::ECSBot))),
      balls(world.contexts.game().GetGroup(GameMatcher::AllOf(GameMatcher::ECSBall, GameMatcher::ECSBallScore,
                                                              GameMatcher::ECSFlightState,
                                                              GameMatcher::ECSStrokeContact, GameMatcher::ECSOwner))),
      flights(Needs(world.contexts.timeout().GetGroup(TimeoutMatcher::AllOf(TimeoutMatcher::ECSFlightTimeout,
                                                                            TimeoutMatcher::ECSFixedTimer,
                                                                            TimeoutMatcher::ECSStrokable)
                                                          .NoneOf(TimeoutMatcher::ECSPaused)))),
      states(world.contexts.gameState().GetGroup(
          GameStateMatcher::AllOf(GameStateMatcher::ECSCourtTerrain, GameStateMatcher::ECSGameState,
                                  GameStateMatcher::ECSScore, GameStateMatcher::ECSRules))) {}

bool ECSBotPreStrokeInputSystem::IsAnyBallAtContact() const {
    for (const GameEntity* ball : balls) {
        for (const TimeoutEntity* flight : flights) {
            if (IsAtContact(*ball, *flight)) return true;
        }
    }
    return false;
}

void ECSBotPreStrokeInputSystem::Execute() {
    if (!IsAnyBallAtContact()) return;  // in most steps, no ball can be struck
    for (GameEntity* bot : bots) {
        for (GameEntity* stroke : world.contexts.game().GetEntitiesWithECSBotStroke(bot->eCSPlayer().Id)) {
            Metagame::BotStrokeConfig& config = *stroke->eCSBotStroke().Config;
            for (GameEntity* ball : balls) {
                for (TimeoutEntity* flight : flights) {
                    if (!IsAtContact(*ball, *flight)) continue;
                    if (!ball->isECSValidTrajectory() && !CheckDumbStroke(config, *bot, *ball) &&
                        !bot->hasECSServing()) {
                        continue;
                    }
                    for (GameStateEntity* state : states) {
                        Strike(*bot, config, *ball, *state, flight->eCSFixedTimer().Ticks);
                    }
                }
            }
        }
    }
}

bool ECSBotPreStrokeInputSystem::CheckDumbStroke(const Metagame::BotStrokeConfig& config, const GameEntity& bot,
                                                 const GameEntity& ball) {
    const auto nearest = static_cast<float>(config.DumbStrokeRange.Min);
    const auto furthest = static_cast<float>(config.DumbStrokeRange.Max);
    for (GameStateEntity* state : states) {
        const ECSScoreComponent& score = state->eCSScore();
        const Rect area =
            state->eCSRules().Rules->GetServeInboundsRect(score.ScoreTeamA, score.ScoreTeamB, bot.eCSTeam().Team);
        const float out =
            OfficialReviewUtil::BallDistanceToInbounds(GetBallEllipse(ball.eCSFlightState().Trajectory()), area);
        if (out < nearest) return true;
        if (out >= furthest) return false;
        const float less = 1.0f - static_cast<float>(config.DumbStrokeFarChance);
        if (1.0f - (out - nearest) * less / (furthest - nearest) > world.random.Value()) return true;
    }
    return false;
}

ECSBotPreStrokeInputSystem::Decision ECSBotPreStrokeInputSystem::Decide(Metagame::BotStrokeConfig& config,
                                                                        bool serving) {
    const float chance = world.random.Value();
    if (serving) return Decision::RandomTarget;
    if (chance < config.MissStrokeChance) return config.GetDecisionWithOverride(Decision::MissStroke, chance);
    return config.GetDecision(world.random.Value());
}

Vector3 ECSBotPreStrokeInputSystem::OpponentPosition() const {
    Vector3 position;
    for (GameEntity* opponent : opponents) {
        position =
            opponent->hasECSMovement() ? opponent->eCSMovement().TargetPosition : opponent->eCSPosition().Position;
    }
    return position;
}

Vector3 ECSBotPreStrokeInputSystem::Aim(Decision decision, BotTargets& targets,
                                        const Metagame::BotStrokeConfig& config) const {
    switch (decision) {
        case Decision::ReturnBall: return targets.GetTargetPositionCloseToOpponent(OpponentPosition());
        case Decision::RandomTarget: return targets.GetRandomTargetPosition();
        case Decision::NobleTarget: return targets.GetNobleTargetPosition();
        case Decision::MissStroke:
            return targets.GetMissedTargetPosition(static_cast<float>(config.MissStrokeOutboundRange));
        default: return {};
    }
}

float ECSBotPreStrokeInputSystem::GetInitialTimeToLand(float normalizedSwipeSpeed, Vector3 target,
                                                       const GameEntity& ball, const GameStateEntity& state) const {
    const Vector3 from = ball.eCSStrokeContact().StrokePoint;
    const Vector3 aim{target.x - from.x, 0.0f, target.z - from.z};
    const auto constants = FlightConstants(1.0f, state.eCSCourtTerrain().TerminalVelocity());
    const float clearance = state.eCSRules().Rules->GetNetHeight(aim, from) + 2.0f * ball.eCSBall().RadiusInFlight;
    const float shortest = std::max(TrajectoryPlanner(constants).CalculateMinTimeToLandToReachTarget(
                                        constants, {from, target, PlanningSpeed}, clearance),
                                    Distance(target, from) / PlanningSpeed);
    return shortest + Platform::Mathf::Clamp01(1.0f - normalizedSwipeSpeed) * (world.remoteConfig.MaxTTL - shortest);
}

void ECSBotPreStrokeInputSystem::Strike(GameEntity& bot, Metagame::BotStrokeConfig& config, const GameEntity& ball,
                                        const GameStateEntity& state, int32_t ticksLeft) {
    const bool serving = bot.hasECSServing();
    const float longest = world.remoteConfig.MaxTTL;
    const Decision decision = Decide(config, serving);
    BotTargets targets(world.contexts.game(), state, bot.eCSTeam().Team, world.random);
    const Vector3 target = Aim(decision, targets, config);
    const Vector3 from = ball.eCSStrokeContact().StrokePoint;
    const float speed = world.random.Range(static_cast<float>(config.NormalizedSwipeSpeed.Min),
                                           static_cast<float>(config.NormalizedSwipeSpeed.Max));

    const GameplayParamsAsset& parameters = world.config.Parameters;
    const auto score = static_cast<float>(ball.eCSBallScore().Score);
    float timeToLand = GetInitialTimeToLand(speed, target, ball, state);
    // If the incoming ball is hard to play, the bot's stroke is slower. But if it's easy, the stroke isn't faster,
    // because the bot would then hit the net.
    if (bot.hasECSPowerDump() && bot.eCSPowerDump().AbsoluteWhole && !bot.hasECSServer()) {
        timeToLand += std::max(parameters.TimeToLandIncreaseByScore(score), 0.0f);
    }
    timeToLand = std::min(timeToLand, longest);

    const float power =
        StrokeUtil::GetRallyPower(bot.eCSStrokeContact().StrokeType, *bot.eCSGameplayAttributes().CharacterAttributes);
    AimedStroke stroke{FlightConstants(power, state.eCSCourtTerrain().TerminalVelocity()), from, target, timeToLand};
    const int32_t seed = world.contexts.game().eCSSeed().Seed;
    const float radialError = RadialError(parameters, score);
    PolarRandomizedAim aimed;
    if (decision == Decision::NobleTarget || serving) {
        if (std::abs(target.z) <= NearNet) stroke.timeToLand = world.random.Range(ShortestFlightNearNet, longest);
        aimed = PolarGaussianErrorStrokeIntersectionStrategy::InitialVelocityWithIntersect(
            stroke, radialError, seed, ticksLeft, targets.GetWithinBoundsRect(), world.random);
    } else {
        aimed = PolarGaussianErrorStrokeStrategy::InitialVelocity(stroke, radialError, seed, ticksLeft);
    }

    if (bot.hasECSRandomPolarInputType()) {
        ECSRandomPolarInputTypeComponent& shown = bot.eCSRandomPolarInputType();
        const bool showDebug = shown.ShowDebug;
        shown = aimed.RandomPolar;
        shown.ShowDebug = showDebug;
    }
    world.contexts.input().CreateEntity()->AddECSPreStrokeInput(
        world.GlobalTick(), bot.eCSPlayer().Id, ball.eCSBall().Id, aimed.StrokeVelocity, target, speed,
        Vector3{target.x - from.x, 0.0f, target.z - from.z}.Normalized(), SwipeLength, SwipeSpeed);
}

}  // namespace Gameplay
