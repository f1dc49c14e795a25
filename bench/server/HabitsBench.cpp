// Shows which habits win matches, such as aiming at the corners or swiping hastily. A player with one habit plays
// against an equally skilled opponent, who swipes as most people do and aims at the far corners. Run this after you've
// changed an attribute, a racket string or a curve.
//
// A run is named Habit/NAME/ARENA/FRAMES, where FRAMES is the frame rate. The counter "won" is the share of matches
// that the player with the habit wins. The goals are at most 0.4 for players who don't aim, at least 0.4 for those who
// serve hard, about 0.5 for those who serve short, and the same result at 30, 60 and 144 frames per second.
//
// The counter "serve" is the share of points that the serving player wins. It should be 0.48 to 0.6 if both players
// have the same habit.

#include <benchmark/benchmark.h>

#include "bench/Times.h"
#include "ecs/generated/components/core.h"
#include "ecs/generated/components/rules.h"
#include "tests/match/SwipedMatch.h"

namespace Gameplay {
namespace {

// Creates a player with typical cards and trophies for this arena.
SwipingPerson PersonIn(int64_t arena, const SwipingSkill& skill) {
    constexpr int MaxTrophies[] = {100, 350, 750, 1400, 2400, 3500};
    const auto cardLevel = static_cast<int>(arena) - 1;
    return {.cardLevel = cardLevel, .skill = skill, .maxTrophies = MaxTrophies[cardLevel]};
}

// Counts how many points are won by the player who serves.
class ServeCount {
public:
    void Look(Contexts& match) {
        for (const GameEntity* player : match.game().GetGroup(GameMatcher::ECSServer)) serving = player->eCSTeam().Team;
        const auto& decided = match.gameState().GetGroup(GameStateMatcher::ECSPoint);
        if (!decided.Empty() && !wasDecided) {
            ++points;
            won += decided.SingleEntity()->eCSPoint().ScoringTeam == serving;
        }
        wasDecided = !decided.Empty();
    }
    double Share() const { return static_cast<double>(won) / points; }

private:
    Team serving = Team::A;
    bool wasDecided = false;
    int points = 0, won = 0;
};

// Lets a player with this habit play against an equal opponent. The two players change sides after each match, so that
// the side of the court has no effect on the result.
void Habit(benchmark::State& state, const SwipingSkill& habit, const SwipingSkill& opponentSkill) {
    constexpr int64_t LongestMatch = 3600;  // in seconds
    Club club;
    ServeCount serves;
    const int64_t arena = state.range(0), framesPerSecond = state.range(1);
    const SwipingPerson his = PersonIn(arena, habit), other = PersonIn(arena, opponentSkill);
    int32_t matches = 0, won = 0;
    for (auto _ : state) {
        const bool isA = ++matches % 2 == 0;
        SwipedMatch match(club, matches * 7919, isA ? his : other, isA ? other : his,
                          {.tourId = "Tour" + std::to_string(arena), .slowdownFactor = 1.0f});
        match.framesPerSecond = static_cast<double>(framesPerSecond);
        for (int64_t frame = 0; match.session.ends.empty(); ++frame) {
            if (frame > LongestMatch * framesPerSecond) return state.SkipWithError("the match does not end");
            match.RunFrame();
            serves.Look(match.ServerWorld());
        }
        const auto& scores = match.session.ends.front().scores;
        won += (scores.at(Team::A) > scores.at(Team::B)) == isA;
    }
    state.counters["won"] = static_cast<double>(won) / matches;
    state.counters["serve"] = serves.Share();
}

#define PLAY(name, habit, opponentSkill)                 \
    BENCHMARK_CAPTURE(Habit, name, habit, opponentSkill) \
        ->ArgsProduct({{1, 4, 6}, {60}})                 \
        ->ArgsProduct({{4}, {30, 144}})                  \
        ->Iterations(Bench::Times(200))                  \
        ->Unit(benchmark::kMillisecond)
#define HABIT(name, ...)                      \
    constexpr SwipingSkill name{__VA_ARGS__}; \
    PLAY(name, name, Usual)

constexpr SwipingSkill Usual;
PLAY(Usual, Usual, Usual);

// These habits don't involve careful aiming. They should win at most 40 of 100 matches.
HABIT(FlicksToMiddle, .fastestSwipe = 0.05f, .slowestSwipe = 0.1f, .aim = Aim::Middle);
HABIT(FlicksToCorners, .fastestSwipe = 0.05f, .slowestSwipe = 0.1f);
HABIT(AlwaysToMiddle, .aim = Aim::Middle);
HABIT(AlwaysToOneCorner, .aim = Aim::OneCorner);
HABIT(AlwaysShort, .aim = Aim::BehindNet);

// These habits involve careful aiming.
HABIT(QuickCorners, .fastestSwipe = 0.13f, .slowestSwipe = 0.17f);
HABIT(SlowCorners, .fastestSwipe = 0.3f, .slowestSwipe = 0.45f);
HABIT(AwayFromOpponent, .aim = Aim::AwayFromOpponent);
HABIT(EasyBallsHard, .hitsEasyBallsHard = true);
HABIT(FollowsToNet, .followsToNet = true);
HABIT(ServesHard, .servesHard = true);
HABIT(ServesShort, .servesShort = true);

// In these matches, both players have the same habit.
PLAY(BothAway, AwayFromOpponent, AwayFromOpponent);
constexpr SwipingSkill Good{.aimSpread = 0.2f,
                            .wildSwipes = 0.0f,
                            .timingSpread = 0.03f,
                            .fastestSwipe = 0.14f,
                            .slowestSwipe = 0.2f,
                            .aim = Aim::AwayFromOpponent};
PLAY(BothGood, Good, Good);

}  // namespace
}  // namespace Gameplay
