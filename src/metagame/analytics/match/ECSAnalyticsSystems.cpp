/*
 * Turns strokes, points, moves and missed strokes from the match's entities into calls on one
 * IAppAnalytics. Three of the systems poll: each Execute walks a group of input entities, finds
 * the players through the input's OwnerId and reports at once. The point system is reactive
 * instead and gets its game states from the base class. The systems hand nothing to each other,
 * and if one of a system's groups is empty, that system sends nothing. AnalyticsPart is the entry
 * point that adds them to a match.
 */
#include "metagame/analytics/match/ECSAnalyticsSystems.h"

#include "ecs/generated/components/core.h"
#include "ecs/generated/components/flight.h"
#include "ecs/generated/components/input.h"
#include "ecs/generated/components/movement.h"
#include "ecs/generated/components/practice.h"
#include "ecs/generated/components/rules.h"
#include "gameplay/simulation/ball/BallLanding.h"
#include "gameplay/simulation/ball/FlightConstants.h"
#include "gameplay/simulation/strokes/StrokeTypeExtensionUtil.h"
#include "match/building/MatchBelongings.h"
#include "metagame/analytics/IAppAnalytics.h"
#include "metagame/analytics/match/ECSDebugGameplayStateSystem.h"

namespace Gameplay {

namespace {

// A team other than B, Team::None included, gives Team::B.
Team OpponentOf(Team team) { return team == Team::B ? Team::A : Team::B; }

// The score seen from one team's side. With ScoreTeamA = 2 and ScoreTeamB = 1, Team::B gets own =
// 1 and opponent = 2.
struct Points {
    int32_t own, opponent;

    Points(const ECSScoreComponent& score, Team team)
        : own(team == Team::A ? score.ScoreTeamA : score.ScoreTeamB),
          opponent(team == Team::A ? score.ScoreTeamB : score.ScoreTeamA) {}
};

// Either flag is enough. The stroke system skips matches for which this is false, while the point
// system uses it to choose between two events.
bool IsOnboarding(const GameStateEntity& state) {
    return state.isECSOnboardShortMatch() || state.isECSOnboardFullMatch();
}

}  // namespace

// `balls` is built from `game`, so `game` must stay declared before it in the class. The matchers
// also list the components that Report reads from the ball and the game state without checking for
// them.
ECSHitBallAnalyticsSystem::ECSHitBallAnalyticsSystem(Contexts& contexts, Analytics::IAppAnalytics& analytics,
                                                     const GameplayParamsAsset& parameters)
    : game(contexts.game()),
      balls(game.GetGroup(
          GameMatcher::AllOf(GameMatcher::ECSBall, GameMatcher::ECSBallScore, GameMatcher::ECSStrokeContact))),
      gameStates(contexts.gameState().GetGroup(GameStateMatcher::AllOf(
          GameStateMatcher::ECSCourtTerrain, GameStateMatcher::ECSRules, GameStateMatcher::ECSScore))),
      strokes(contexts.input().GetGroup(InputMatcher::ECSStrokeInput)),
      analytics(analytics),
      parameters(parameters) {}

void ECSHitBallAnalyticsSystem::Execute() {
    for (const InputEntity* stroke : strokes) {
        for (const GameStateEntity* state : gameStates) {
            if (!IsOnboarding(*state)) continue;
            for (const GameEntity* player : game.GetEntitiesWithECSPlayer(stroke->eCSStrokeInput().OwnerId)) {
                // Strokes are matched to players by owner alone, so this is where strokes of
                // players other than the local one are dropped.
                if (!player->isECSLocalPlayer()) continue;
                for (const GameEntity* ball : balls) Report(*stroke, *ball, *player, *state);
            }
        }
    }
}

// Reports one stroke, including the ball's new trajectory. The trajectory is calculated here, because the stroke hasn't
// been applied to the ball yet.
void ECSHitBallAnalyticsSystem::Report(const InputEntity& stroke, const GameEntity& ball, const GameEntity& player,
                                       const GameStateEntity& state) const {
    const ECSRules& rules = *state.eCSRules().Rules;
    const ECSCourtTerrainComponent& terrain = state.eCSCourtTerrain();
    const ECSScoreComponent& score = state.eCSScore();
    const ECSStrokeContactComponent& contact = ball.eCSStrokeContact();
    const Platform::Vector3 velocity = stroke.eCSStrokeInput().InitialVelocity;
    const Team team = player.eCSTeam().Team;

    const TrajectoryMath::WorldConstants constants = FlightConstants(1.0f, terrain.TerminalVelocity());
    // The restitution passed to the trajectory depends on the vertical speed at impact, so the
    // landing velocity has to be found first. Both calculations use the same constants, which
    // keeps them consistent.
    const float fall = TrajectoryMath::GetVelocityBeforeLanding(contact.StrokePoint, velocity, constants).y;
    const NewTennisBallTrajectory trajectory(
        rules.GetNetHeight(velocity.Normalized(), contact.StrokePoint), contact.StrokePoint, velocity,
        terrain.GetRestitution(fall), {ball.eCSBall().RadiusInFlight},
        {parameters.LetRestitution(), parameters.LetFriction()}, constants, rules.GetVisibleNetBounds());
    // Whether the player has ECSServer decides which area counts as in bounds. For a serve it also
    // depends on the score, which is passed in the fixed order A, B and not as own and opponent
    // points.
    const bool isServe = player.hasECSServer();
    const Platform::Rect inbounds = isServe ? rules.GetServeInboundsRect(score.ScoreTeamA, score.ScoreTeamB, team)
                                            : rules.GetRallyInboundsRect(team);
    const Points points(score, team);
    // The result of SingleEntity() is used directly, so the opposing team must have an entity with
    // a position when a stroke is reported.
    analytics.TutorialHitBall({contact.ScoreVariables, isServe, BallWillLandInBounds(inbounds, trajectory),
                               game.GetEntitiesWithECSTeam(OpponentOf(team)).SingleEntity()->eCSPosition().Position,
                               player.eCSPosition().Position, points.own, points.opponent},
                              trajectory);
}

// Execute reads the team of each local player, hence ECSTeam in the matcher. The counter group
// doesn't ask for ECSPreviousRallyStrokeCounter, so Execute has to test for it.
ECSPointAnalyticsSystem::ECSPointAnalyticsSystem(Contexts& contexts, Analytics::IAppAnalytics& analytics)
    : ReactiveSystem(contexts.gameState().GetGroup(GameStateMatcher::ECSPoint)),
      balls(contexts.game().GetGroup(GameMatcher::AllOf(GameMatcher::ECSBall, GameMatcher::ECSBallScore))),
      localPlayers(contexts.game().GetGroup(GameMatcher::AllOf(GameMatcher::ECSLocalPlayer, GameMatcher::ECSTeam))),
      strokeCounters(contexts.game().GetGroup(GameMatcher::ECSRallyStrokeCounter)),
      analytics(analytics) {}

// One event is sent per combination of game state, ball, local player and counter. A point is
// therefore reported once only while the match has one of each; a second counter entity, for
// example, would double the events.
void ECSPointAnalyticsSystem::Execute(const Entities& entities) {
    for (const GameStateEntity* state : entities) {
        for (const GameEntity* ball : balls) {
            for (const GameEntity* player : localPlayers) {
                for (const GameEntity* counter : strokeCounters) {
                    const Team team = player->eCSTeam().Team;
                    const Points points(state->eCSScore(), team);
                    // The rally length comes from the previous counter, not from
                    // ECSRallyStrokeCounter. An entity without a previous count reports 0.
                    const int32_t rally = counter->hasECSPreviousRallyStrokeCounter()
                                              ? counter->eCSPreviousRallyStrokeCounter().Count
                                              : 0;
                    // The values are matched to PointResult by position. Neighbouring fields share
                    // a type, so a changed order there would still compile but mix up the data.
                    // For a local player in Team::B at ScoreTeamA = 3 and ScoreTeamB = 2,
                    // playerPoints is 2 and opponentPoints is 3.
                    const Analytics::PointResult point{
                        state->eCSPoint().ScoringTeam, team, ball->isECSLandInbounds(), points.own, points.opponent,
                        ball->eCSBallScore().Score,    rally};
                    if (IsOnboarding(*state)) {
                        analytics.TutorialPointHappenedEvent(point);
                    } else {
                        analytics.PointHappenedEvent(point);
                    }
                }
            }
        }
    }
}

ECSMovementAnalyticsSystem::ECSMovementAnalyticsSystem(Contexts& contexts, Analytics::IAppAnalytics& analytics)
    : game(contexts.game()), moves(contexts.input().GetGroup(InputMatcher::ECSMoveInput)), analytics(analytics) {}

// There is no test for the local player here, so a move is reported whoever owns it. The event
// gets the player's current position and the position that the input asks for.
void ECSMovementAnalyticsSystem::Execute() {
    for (const InputEntity* move : moves) {
        for (const GameEntity* player : game.GetEntitiesWithECSPlayer(move->eCSMoveInput().OwnerId)) {
            // Built anew for each player, because the opponents depend on that player's team. If
            // there are none, the event is still sent, with an empty list.
            std::vector<Platform::Vector3> opponents;
            for (const GameEntity* opponent : game.GetEntitiesWithECSTeam(OpponentOf(player->eCSTeam().Team))) {
                opponents.push_back(opponent->eCSPosition().Position);
            }
            analytics.TapToMoveEvent(player->eCSPosition().Position, move->eCSMoveInput().Position, opponents);
        }
    }
}

// In the initializers, `framesPerSecond` means the parameter, which hides the member of the same
// name.
ECSMissedStrokeAnalyticsSystem::ECSMissedStrokeAnalyticsSystem(Contexts& contexts, Analytics::IAppAnalytics& analytics,
                                                               std::function<float()> framesPerSecond)
    : game(contexts.game()),
      balls(game.GetGroup(GameMatcher::AllOf(GameMatcher::ECSBall, GameMatcher::ECSBallScore,
                                             GameMatcher::ECSFlightState, GameMatcher::ECSStrokeContact))),
      noStrokes(contexts.input().GetGroup(InputMatcher::ECSNoStrokeInput)),
      analytics(analytics),
      framesPerSecond(std::move(framesPerSecond)) {}

void ECSMissedStrokeAnalyticsSystem::Execute() {
    for (const InputEntity* missed : noStrokes) {
        for (const GameEntity* ball : balls) {
            for (const GameEntity* player : game.GetEntitiesWithECSPlayer(missed->eCSNoStrokeInput().OwnerId)) {
                if (!player->isECSLocalPlayer()) continue;
                // The frame rate is asked for at the moment of the report, so the function must
                // not be empty: calling an empty std::function throws std::bad_function_call.
                analytics.MissedStroke(framesPerSecond(), ball->isECSValidTrajectory(),
                                       StrokeTypeExtensionUtil::IsVolley(ball->eCSStrokeContact().StrokeType));
            }
        }
    }
}

ECSAnalyticsSystems::ECSAnalyticsSystems(Contexts& contexts, Analytics::IAppAnalytics& analytics,
                                         const GameplayParamsAsset& parameters, std::function<float()> framesPerSecond)
    : Feature("Analytics Systems") {
    Add<ECSHitBallAnalyticsSystem>(contexts, analytics, parameters);
    Add<ECSPointAnalyticsSystem>(contexts, analytics);
    Add<ECSMovementAnalyticsSystem>(contexts, analytics);
    // Moving is fine here because this is the last use of the parameter.
    Add<ECSMissedStrokeAnalyticsSystem>(contexts, analytics, std::move(framesPerSecond));
}

PresentationPart AnalyticsPart(Analytics::IAppAnalytics& analytics, std::function<float()> framesPerSecond) {
    // No system is created until the returned function runs. It holds `analytics` by reference but
    // owns its `framesPerSecond`, and it passes on a copy, so it can be applied to more than one
    // match.
    return [&analytics, framesPerSecond = std::move(framesPerSecond)](MatchPresentation& match) {
        auto& systems = match.rows.Add<ECSAnalyticsSystems>(
            match.contexts, analytics, match.belongings.assets->Config.Parameters, framesPerSecond);
        // The debug system joins the same feature, but only if the configuration asks for it.
        // Otherwise it neither reports flagged entities nor clears their flags.
        if (match.belongings.services.configuration.DebugGameState) {
            systems.Add<ECSDebugGameplayStateSystem>(match.contexts, analytics);
        }
    };
}

}  // namespace Gameplay
