// How the tuning plays: whole matches between two people who swipe and tap on their phones, with the same
// cards or not quite the same. The figures to look at are the counters:
//
//   strokes      of a point, the serve being one; four to eight make good tennis
//   first_in     the share of first serves that are played on with
//   points_a     the share of points that the first player wins
//   minutes      of a match
//
// A run is named Rallies/LEVEL_A/LEVEL_B/SWIPE, the swipe being 0 for middling ones and 1 for wild ones.
//
// Reached so far, over a hundred matches each: beginners play 5.3 strokes a point, the best 6.7; 67 to 75 %
// of first serves go in. Wild swipes end a point after 2.9 strokes, and 31 % of first serves go in. One level
// more wins 54 % of the points, nine levels more 71 %.

#include <benchmark/benchmark.h>

#include "tests/match/SwipedMatch.h"

using namespace Gameplay;

namespace {

void Rallies(benchmark::State& state) {
    Club club;
    SwipingSkill skill;
    if (state.range(2)) {
        skill.aimSpread = 1.8f;
        skill.wildSwipes = 0.2f;
        skill.fastestSwipe = 0.05f;
        skill.slowestSwipe = 0.2f;
    }
    const SwipingPerson a{static_cast<int>(state.range(0)), skill},
        b{static_cast<int>(state.range(1)), skill};
    int32_t seed = 0;
    double points = 0, pointsOfA = 0, serves = 0, strokes = 0, seconds = 0;
    for (auto _ : state) {
        SwipedMatch match(club, ++seed, a, b);
        const double begin = club.engine.time.time;
        if (!match.Play(3600)) {
            state.SkipWithError("A match does not end");
            return;
        }
        seconds += club.engine.time.time - begin;
        const RecordingSession::MatchEnd& end = match.session.ends[0];
        pointsOfA += end.scores.at(Team::A);
        points += end.scores.at(Team::A) + end.scores.at(Team::B);
        for (const ReplayInput& input : end.inputs) {
            serves += input.type == InputMessageType::ThrowInput;
            strokes += input.type == InputMessageType::StrokeInput;
        }
    }
    state.counters["strokes"] = strokes / points;
    state.counters["first_in"] = 2.0 - serves / points;
    state.counters["points_a"] = pointsOfA / points;
    state.counters["minutes"] = seconds / 60.0 / static_cast<double>(state.iterations());
}
BENCHMARK(Rallies)
    ->Args({0, 0, 0})
    ->Args({4, 4, 0})
    ->Args({9, 9, 0})
    ->Args({4, 4, 1})
    ->Args({5, 4, 0})
    ->Args({9, 0, 0})
    ->Iterations(100)
    ->Unit(benchmark::kMillisecond);

}  // namespace
