// Which way of playing wins: the share of matches that somebody with a habit wins against his equal, who swipes as most
// people do and aims at the far corners. Whoever changes a strength, a string or a curve sees here what becomes of it.
//
// A run is named Habit/NAME/ARENA/FRAMES. Wanted: no more than 0.4 for who does not aim, and for each habit the same on
// screens of 30, 60 and 144 frames a second.

#include <benchmark/benchmark.h>

#include "bench/Times.h"
#include "tests/match/SwipedMatch.h"

namespace Gameplay {
namespace {

// The equals whom one meets in an arena.
SwipingPerson PersonIn(int64_t arena, const SwipingSkill& skill) {
    constexpr int MaxTrophies[] = {100, 350, 750, 1400, 2400, 3500};
    const auto cardLevel = static_cast<int>(arena) - 1;
    return {.cardLevel = cardLevel, .skill = skill, .maxTrophies = MaxTrophies[cardLevel]};
}

// Who wins does not hang on the side that he begins on.
void Habit(benchmark::State& state, const SwipingSkill& habit) {
    Club club;
    const int64_t arena = state.range(0);
    const SwipingPerson his = PersonIn(arena, habit), usual = PersonIn(arena, {});
    int32_t matches = 0, won = 0;
    for (auto _ : state) {
        const bool isA = ++matches % 2 == 0;
        SwipedMatch match(club, matches * 7919, isA ? his : usual, isA ? usual : his,
                          {.tourId = "Tour" + std::to_string(arena), .slowdownFactor = 1.0f});
        match.framesPerSecond = static_cast<double>(state.range(1));
        if (!match.Play(3600)) return state.SkipWithError("A match does not end");
        const auto& scores = match.session.ends.front().scores;
        won += (scores.at(Team::A) > scores.at(Team::B)) == isA;
    }
    state.counters["won"] = static_cast<double>(won) / matches;
}

#define HABIT(name, ...)                      \
    constexpr SwipingSkill name{__VA_ARGS__}; \
    BENCHMARK_CAPTURE(Habit, name, name)      \
        ->ArgsProduct({{1, 4, 6}, {60}})      \
        ->ArgsProduct({{4}, {30, 144}})       \
        ->Iterations(Bench::Times(200))       \
        ->Unit(benchmark::kMillisecond)

HABIT(Usual);

// Of these nobody aims.
HABIT(FlicksToMiddle, .fastestSwipe = 0.05f, .slowestSwipe = 0.1f, .aim = Aim::Middle);
HABIT(FlicksToCorners, .fastestSwipe = 0.05f, .slowestSwipe = 0.1f);
HABIT(AlwaysToMiddle, .aim = Aim::Middle);
HABIT(AlwaysToOneCorner, .aim = Aim::OneCorner);
HABIT(AlwaysShort, .aim = Aim::BehindNet);
HABIT(ServesShort, .servesShort = true);

// And of these everybody does.
HABIT(QuickCorners, .fastestSwipe = 0.13f, .slowestSwipe = 0.17f);
HABIT(SlowCorners, .fastestSwipe = 0.3f, .slowestSwipe = 0.45f);
HABIT(AwayFromOpponent, .aim = Aim::AwayFromOpponent);
HABIT(EasyBallsHard, .hitsEasyBallsHard = true);
HABIT(FollowsToNet, .followsToNet = true);

}  // namespace
}  // namespace Gameplay
