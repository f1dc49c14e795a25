// Shows how the game's tuning affects whole matches. Two simulated players swipe and tap on their phones, with cards of
// equal or different levels. The results are in the counters:
//
//   strokes      strokes per point, including the serve; six to ten make good tennis
//   first_in     share of first serves that are in
//   points_a     share of points that the first player wins
//   minutes      average length of a match
//   miss         average distance, in metres, between the point that a player aimed at and the point where the ball
//                bounced first; strokes into the net don't count
//   stamina      lowest stamina that a player had during a match, as a share of the maximum, averaged over all matches
//   slowed       average share of their speed that players lose because they are tired
//
// The last counters show how the points end. Each one is a share of all points:
//
//   winners      the opponent can't reach the ball
//   unstruck     the opponent reaches the ball but doesn't hit it
//   out, net     the striker hits the ball out or into the net
//   doubles      the serving player makes a double fault
//
// A run is named Rallies/LEVEL_A/LEVEL_B/HANDS. HANDS is 0 for two players of average skill, 1 for two wild players,
// and 2 for a good player against a poor one.
//
// The goals for equal players are: misses below 0.9 m, about half of the points won by winners, nine of ten first
// serves in, and six to ten strokes per point.
//
// Results of a hundred matches of each kind. In the rows with only one value, the first player has better cards or is
// more skilled:
//
//                     strokes  first_in  miss  winners  stamina  points_a
//   beginners             8.9      91 %  0.55     55 %      0 %
//   level 4               9.1      91 %  0.52     51 %      0 %
//   the best cards        8.9      93 %  0.50     51 %      1 %
//   one level more                                                 59 %
//   nine levels more                                               90 %
//   good against poor                                              75 %
//   both wild             3.2      44 %  1.17      6 %     49 %

#include <benchmark/benchmark.h>

#include <algorithm>

#include "bench/Times.h"
#include "ecs/generated/components/core.h"
#include "ecs/generated/components/flight.h"
#include "ecs/generated/components/movement.h"
#include "ecs/generated/components/rules.h"
#include "tests/match/SwipedMatch.h"

using namespace Gameplay;

namespace {

enum Hands { Middling, Wild, SureAgainstPoor };

constexpr SwipingSkill WildHand{.aimSpread = 1.8f, .wildSwipes = 0.2f, .fastestSwipe = 0.05f, .slowestSwipe = 0.2f};
constexpr SwipingSkill SureHand{.aimSpread = 0.2f, .wildSwipes = 0.0f, .timingSpread = 0.03f};
constexpr SwipingSkill PoorHand{.aimSpread = 1.0f, .wildSwipes = 0.1f, .timingSpread = 0.12f};

// Collects statistics about the matches by looking at the match server's world after each frame.
class Statistics {
public:
    double points = 0, winners = 0, unstruck = 0, out = 0, net = 0, doubles = 0;
    double misses = 0, landings = 0;
    double leastStamina = 0, lostSpeed = 0, frames = 0;

    void Begin() {
        rally = -1;
        isReached = false;
        least = 1.0f;
    }
    void Look(Contexts& world) {
        const GameStateEntity& state = *world.gameState().GetGroup(GameStateMatcher::ECSGameState).SingleEntity();
        GameEntity& ball = *world.game().GetGroup(GameMatcher::ECSBall).SingleEntity();
        ++frames;
        for (const GameEntity* player : world.game().GetGroup(GameMatcher::ECSPlayer)) {
            const ECSStaminaComponent& stamina = player->eCSStamina();
            least = std::min(least, stamina.CurrentValue / stamina.MaxValue);
            if (player->hasECSMovementHandicap()) lostSpeed += player->eCSMovementHandicap().Value / 2.0;
        }
        if (ball.isECSInGame()) {
            const ECSFlightStateComponent& flight = ball.eCSFlightState();
            if (flight.InitialVelocity != launch) {
                launch = flight.InitialVelocity;
                isReached = false;
                NoteLanding(world, ball);
            }
            isReached = isReached || ball.hasECSStrokeContact();
        }
        if (state.hasECSPoint() &&
            std::exchange(rally, state.eCSRallyCounter().Rally) != state.eCSRallyCounter().Rally) {
            CountPoint(state, ball, world);
        }
    }
    void End() { leastStamina += least; }

private:
    void NoteLanding(Contexts& world, const GameEntity& ball) {
        const NewTennisBallTrajectory& trajectory = ball.eCSFlightState().Trajectory();
        const GameEntity& striker = *world.game().GetEntitiesWithECSPlayer(ball.eCSOwner().Id).SingleEntity();
        if (!trajectory.CrossNet() || !striker.hasECSStroking()) return;
        misses += Distance(striker.eCSStroking().TargetPosition, trajectory.BouncePosition(1));
        ++landings;
    }
    void CountPoint(const GameStateEntity& state, const GameEntity& ball, Contexts& world) {
        const GameEntity& striker = *world.game().GetEntitiesWithECSPlayer(ball.eCSOwner().Id).SingleEntity();
        ++points;
        if (state.eCSPoint().ScoringTeam == striker.eCSTeam().Team) {
            ++(isReached ? unstruck : winners);
        } else if (ball.isECSService() || !ball.hasECSFlightState()) {
            ++doubles;
        } else {
            ++(ball.eCSFlightState().Trajectory().CrossNet() ? out : net);
        }
    }

    int32_t rally = -1;
    Platform::Vector3 launch;
    bool isReached = false;
    float least = 1.0f;
};

void Rallies(benchmark::State& state) {
    Club club;
    const auto hands = static_cast<Hands>(state.range(2));
    const SwipingPerson a{static_cast<int>(state.range(0)), hands == Middling ? SwipingSkill()
                                                            : hands == Wild   ? WildHand
                                                                              : SureHand};
    const SwipingPerson b{static_cast<int>(state.range(1)), hands == Middling ? SwipingSkill()
                                                            : hands == Wild   ? WildHand
                                                                              : PoorHand};
    int32_t seed = 0;
    double points = 0, pointsOfA = 0, serves = 0, strokes = 0, seconds = 0;
    Statistics seen;
    for (auto _ : state) {
        SwipedMatch match(club, ++seed, a, b);
        const double begin = club.engine.time.time;
        seen.Begin();
        while (match.session.ends.empty()) {
            match.RunFrame();
            seen.Look(match.ServerWorld());
            if (club.engine.time.time - begin < 3600) continue;
            state.SkipWithError("the match does not end");
            return;
        }
        seen.End();
        seconds += club.engine.time.time - begin;
        const RecordingSession::MatchEnd& end = match.session.ends[0];
        pointsOfA += end.scores.at(Team::A);
        points += end.scores.at(Team::A) + end.scores.at(Team::B);
        for (const ReplayInput& input : end.inputs) {
            serves += input.type == InputMessageType::ThrowInput;
            strokes += input.type == InputMessageType::StrokeInput;
        }
    }
    const auto matches = static_cast<double>(state.iterations());
    state.counters["strokes"] = strokes / points;
    state.counters["first_in"] = 2.0 - serves / points;
    state.counters["points_a"] = pointsOfA / points;
    state.counters["minutes"] = seconds / 60.0 / matches;
    state.counters["miss"] = seen.misses / seen.landings;
    state.counters["stamina"] = seen.leastStamina / matches;
    state.counters["slowed"] = seen.lostSpeed / seen.frames;
    state.counters["winners"] = seen.winners / seen.points;
    state.counters["unstruck"] = seen.unstruck / seen.points;
    state.counters["out"] = seen.out / seen.points;
    state.counters["net"] = seen.net / seen.points;
    state.counters["doubles"] = seen.doubles / seen.points;
}
BENCHMARK(Rallies)
    ->Args({0, 0, Middling})
    ->Args({4, 4, Middling})
    ->Args({9, 9, Middling})
    ->Args({4, 4, Wild})
    ->Args({5, 4, Middling})
    ->Args({9, 0, Middling})
    ->Args({4, 4, SureAgainstPoor})
    ->Iterations(Bench::Times(100))
    ->Unit(benchmark::kMillisecond);

}  // namespace
